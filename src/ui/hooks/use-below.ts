import { useRef, useState } from 'react';
import type { ScrollViewProps } from 'react-native';

/**
 * For a scroller: what `read` makes of the height that is still left below its lower edge, and the props that tell it.
 * Only a new result re-renders.
 */
export function useBelow<Result>(read: (height: number) => Result) {
  const sizes = useRef({ content: 0, shown: 0, above: 0 });
  const [result, setResult] = useState(() => read(0));
  function measured(now: Partial<typeof sizes.current>) {
    const { content, shown, above } = Object.assign(sizes.current, now);
    setResult(read(content - shown - above));
  }
  const scroller = {
    onLayout: ({ nativeEvent }) => measured({ shown: nativeEvent.layout.height }),
    onContentSizeChange: (_, content) => measured({ content }),
    onScroll: ({ nativeEvent }) => measured({ above: nativeEvent.contentOffset.y }),
    // With more than 16, Android may keep the last of them to itself.
    scrollEventThrottle: 16,
  } satisfies ScrollViewProps;
  return [result, scroller] as const;
}
