import { useEffect, useEffectEvent, useState } from 'react';

/** Some six screens full of rows. */
const STEP = 60;
const SETTLE_MS = 400;

/**
 * The rows that the list gets. The list looks at each of its rows whenever one arrives, so those far above are left out
 * while the reader is at the newest one. `widen` brings them back. It is missing when none are left out.
 */
export function useRowWindow<Row extends { key: string }>(rows: readonly Row[], atNewest: boolean) {
  const [begun, setBegun] = useState(false);
  const [first, setFirst] = useState<string>();
  const held = first === undefined ? -1 : rows.findLastIndex(({ key }) => key === first);
  const from = Math.max(held, 0);
  const tooMany = atNewest && rows.length - from > 2 * STEP;
  const narrow = () => setFirst(rows.at(-STEP)?.key);
  if (!begun && rows.length > 0) {
    setBegun(true);
    if (tooMany) narrow();
  }

  // Later on not together with rows that have just come: Android would hold on to one of the others, and miss the end.
  const narrowLater = useEffectEvent(narrow);
  useEffect(() => {
    if (!tooMany) return undefined;
    const timer = setTimeout(narrowLater, SETTLE_MS);
    return () => clearTimeout(timer);
  }, [tooMany]);
  return {
    shown: from > 0 ? rows.slice(from) : rows,
    widen: from > 0 ? () => setFirst(from > STEP ? rows[from - STEP]?.key : undefined) : undefined,
  };
}
