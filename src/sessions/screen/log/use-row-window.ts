import { useState } from 'react';

/** Some six screens full of rows. */
const STEP = 60;

/**
 * The rows that the list gets. The list looks at each of its rows whenever one arrives, so those far above are left out
 * while the reader is at the newest one. `widen` brings them back. It is missing when none are left out.
 */
export function useRowWindow<Row extends { key: string }>(rows: readonly Row[], atNewest: boolean) {
  const [first, setFirst] = useState<string>();
  const held = first === undefined ? -1 : rows.findLastIndex(({ key }) => key === first);
  const tooMany = atNewest && rows.length - Math.max(held, 0) > 2 * STEP;
  const from = tooMany ? rows.length - STEP : Math.max(held, 0);
  if (tooMany) setFirst(rows[from]?.key);
  return {
    shown: from > 0 ? rows.slice(from) : rows,
    widen: from > 0 ? () => setFirst(from > STEP ? rows[from - STEP]?.key : undefined) : undefined,
  };
}
