import { useState } from 'react';

/** Some six screens. */
const STEP = 60;

/**
 * The rows to give to the list, which looks at each of them whenever one arrives. While the reader is at the newest row
 * those far above are left out; `widen` brings them back, and is missing when there are none.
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
