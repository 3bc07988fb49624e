// Where the reader of a conversation is: at its newest row, or further up.
import type { LegendListRef } from '@legendapp/list/react-native';
import type { RefObject } from 'react';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { KeyboardEvents } from 'react-native-keyboard-controller';

import { SCROLLS_SMOOTHLY } from '@/platform/keyboard-list';

/** While rows arrive, the list may say for a moment that the reader is elsewhere. It is believed only after this. */
export const SETTLE_MS = 120;

/**
 * The list is bound to its newest row for so long: it goes back there unless somebody scrolls. On a busy phone it hears late
 * of where it was on the way, and the keyboard may take it elsewhere. It takes either for a move by hand.
 */
const BOUND_MS = 1000;

export function isAtNewest(list: RefObject<LegendListRef | null>) {
  const { isFollowingEnd = false, isAtEnd = false } = list.current?.getState() ?? {};
  return isFollowingEnd || isAtEnd;
}

/** Follows the end again after a row was closed. The list then gets shorter, for which a slow phone needs a while. */
export function followOnceShorter(list: RefObject<LegendListRef | null>) {
  const lengthNow = () => list.current?.getState().contentLength ?? 0;
  let length = lengthNow();
  const stop = list.current?.getState().listen('totalSize', () => {
    const before = length;
    length = lengthNow();
    if (length >= before) return;
    stop?.();
    setTimeout(() => {
      if (list.current?.getState().isAtEnd) void list.current.scrollToEnd({ animated: false });
    }, SETTLE_MS);
  });
}

/** Tells whether the reader is at the newest row, and takes them there. */
export function useNewest(
  list: RefObject<LegendListRef | null>,
  focused: boolean,
  onAtNewest?: (atNewest: boolean) => void,
) {
  const [keyboardMoves, setKeyboardMoves] = useState(false);
  const boundUntil = useRef(0);
  const bind = () => void (boundUntil.current = Date.now() + BOUND_MS);
  const isBound = () => Date.now() < boundUntil.current;
  const scroll = (animated = false) => {
    if (focused) void list.current?.scrollToEnd({ animated: animated && SCROLLS_SMOOTHLY });
  };

  const tell = useEffectEvent(() => {
    if (keyboardMoves) return;
    // To cancel a scroll ends the following as well, also where the list is at its end already.
    if (isBound() && !list.current?.getState().isFollowingEnd) scroll();
    else onAtNewest?.(isAtNewest(list));
  });
  useEffect(() => {
    if (!focused) return undefined;
    // Bound since another screen came: from now on only for a moment.
    if (isBound()) bind();
    let timer: ReturnType<typeof setTimeout> | undefined;
    let landing: typeof timer;
    function moved() {
      clearTimeout(timer);
      timer = setTimeout(tell, SETTLE_MS);
    }
    /** The keyboard takes along what is there as it begins to move. Rows that come meanwhile are gone to afterwards. */
    function lifted({ duration }: { duration: number }) {
      // A finger moves the list, and takes hold of the keyboard too.
      if (duration < 0) return;
      if (isBound() || list.current?.getState().isFollowingEnd) {
        boundUntil.current = Infinity;
        // It would go on to where its end has been.
        list.current?.cancelScroll();
      }
      setKeyboardMoves(true);
      clearTimeout(landing);
      landing = setTimeout(landed, duration);
    }
    function landed() {
      setKeyboardMoves(false);
      if (isBound()) bind();
      moved();
    }
    // Another screen may have come before the last move was told.
    moved();
    const state = list.current?.getState();
    const stops = [state?.listen('isNearEnd', moved), state?.listen('isFollowingEnd', moved)];
    const keyboard = [
      KeyboardEvents.addListener('keyboardWillShow', lifted),
      KeyboardEvents.addListener('keyboardWillHide', lifted),
    ];
    return () => {
      // Until the reader is back: the keyboard of the next screen moves this list too.
      if (isBound() || isAtNewest(list)) boundUntil.current = Infinity;
      clearTimeout(timer);
      clearTimeout(landing);
      setKeyboardMoves(false);
      stops.forEach((stop) => stop?.());
      keyboard.forEach((listener) => listener.remove());
    };
  }, [list, focused]);

  return {
    keyboardMoves,
    toNewest(animated?: boolean) {
      bind();
      scroll(animated);
    },
    bind,
    unbind: () => void (boundUntil.current = 0),
  };
}
