import type { FlashListRef } from '@shopify/flash-list';
import type { RefObject } from 'react';
import { useEffect, useState } from 'react';

import { afterTwoFrames } from '@/platform/after-two-frames';

/**
 * Scrolls the page to its end once the comment that was just posted stands there. Whoever writes about a diff far above
 * goes on reading there. Call the function that it gives with the key of the comment's row.
 */
export function useShowPosted<Item>(
  page: RefObject<FlashListRef<Item> | null>,
  rows: readonly { key: string }[],
  hasDiff = false,
) {
  const [posted, setPosted] = useState<string>();
  const there = rows.some(({ key }) => key === posted);
  useEffect(() => {
    if (!there) return;
    afterTwoFrames(() => {
      const list = page.current;
      if (!list) return;
      const end = list.getFirstItemOffset() + list.getChildContainerDimensions().height;
      if (!hasDiff || end - list.getAbsoluteLastScrollOffset() < 2 * list.getWindowSize().height)
        list.scrollToEnd({ animated: true });
    });
  }, [hasDiff, page, posted, there]);
  return setPosted;
}
