import type { RefObject } from 'react';
import { useEffect, useState } from 'react';

/**
 * Scrolls the page to its end once the comment that was just posted stands there. Call the function that it gives with
 * the key of the comment's row.
 */
export function useShowPosted(
  page: RefObject<{ scrollToEnd: (how: { animated: boolean }) => unknown } | null>,
  rows: readonly { key: string }[],
) {
  const [posted, setPosted] = useState<string>();
  const there = rows.some(({ key }) => key === posted);
  useEffect(() => {
    if (there) void page.current?.scrollToEnd({ animated: true });
  }, [page, posted, there]);
  return setPosted;
}
