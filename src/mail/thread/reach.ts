// A long conversation draws its mails as they come into sight: each HTML takes a web view of its own.
import { useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useWindowDimensions } from 'react-native';
import type { StoreApi } from 'zustand';
import { createStore } from 'zustand';

/** So far below the window a mail is drawn already. */
const AHEAD = 400;

/** For the page: how far down it was seen, in points. */
export function useReach() {
  const { height } = useWindowDimensions();
  const [reach] = useState(() => createStore(() => height + AHEAD));
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    reach.setState((before) => Math.max(before, nativeEvent.contentOffset.y + height + AHEAD), true);
  return { reach, onScroll };
}

/** For a part of the page: whether it was in sight, and the handler that tells where it lies. */
export function useReached(reach: StoreApi<number>) {
  const top = useRef(Infinity);
  const [reached, setReached] = useState(false);
  useEffect(() => reach.subscribe((y) => top.current < y && setReached(true)), [reach]);
  function onLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
    top.current = layout.y;
    if (layout.y < reach.getState()) setReached(true);
  }
  return [reached, onLayout] as const;
}
