// The second tap of a double tap must not reach what the first one brought under the finger.
import { useEffectEvent, useLayoutEffect } from 'react';
import type { GestureResponderEvent, ViewStyle } from 'react-native';
import { StyleSheet, View } from 'react-native';
import { createStore, useStore } from 'zustand';

import { subscribeShownPlace } from '@/core/hub/shown-place';
import { isWriterCutOff } from '@/platform/typing';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { HIT } from '@/ui/theme/tokens';

const DOUBLE_TAP_MS = 300;
/** After this time somebody who saw nothing happen may tap again, and means it. */
const ANOTHER_TAP_MS = 600;

/** Somebody who writes does not see at once that the box and the keyboard have gone, and that letters fall on keys. */
const WRITER_MS = 1000;

const WINDOW: ViewStyle = StyleSheet.absoluteFill;
/** Where the box and the keyboard were. */
const WRITTEN_AT: ViewStyle = { position: 'absolute', top: '40%', right: 0, bottom: 0, left: 0 };

/** The parts of the window that take no taps. */
const held = createStore<ViewStyle[]>(() => []);

function hold(area: ViewStyle, ms: number) {
  held.setState((areas) => [...areas, area], true);
  setTimeout(() => held.setState((areas) => areas.toSpliced(areas.indexOf(area), 1), true), ms);
}

/** Call it in a press that puts something else in its place. Sheets and `go` do it by themselves. */
export const holdTaps = (ms = DOUBLE_TAP_MS) => hold(WINDOW, ms);

/**
 * For keys that come or change by themselves, maybe where a finger is about to tap something else. `what` names what they
 * do or are asked for, and is empty while there are none.
 */
export function useTapsHeldFor(what: string) {
  const focused = useFocused();
  const come = useEffectEvent(() => {
    if (focused) holdTaps();
    if (focused && isWriterCutOff()) hold(WRITTEN_AT, WRITER_MS);
  });
  useLayoutEffect(() => {
    if (what) come();
  }, [what]);
}

/** The last tap. */
let last: { key: object; at: number; x: number; y: number } | undefined;

/**
 * Holds off taps at the place of the last press, where something else may lie now than what the person wanted to tap.
 * Everything else can be tapped.
 */
function holdPlace(from = Date.now()) {
  const left = from + ANOTHER_TAP_MS - Date.now();
  if (!last || left <= 0) return;
  hold({ position: 'absolute', left: last.x - HIT / 2, top: last.y - HIT / 2, width: HIT, height: HIT }, left);
}

export function notePress(key: object | undefined, event: GestureResponderEvent | undefined) {
  const { pageX: x, pageY: y } = event?.nativeEvent ?? {};
  last = key && x !== undefined && y !== undefined ? { key, at: Date.now(), x, y } : undefined;
}

/** The key that was pressed has gone, and something else has moved there. */
export function noteGone(key: object) {
  if (last?.key === key) holdPlace();
}

/**
 * For an action that begins with a press. Gives a function to call when the action is done and the same key may be
 * pressed again.
 */
export function heldPress() {
  const press = last;
  return () => {
    if (press && press === last) holdPlace(press.at);
  };
}

// For another account or company, other things lie in the same places.
subscribeShownPlace(() => holdPlace());

/** Where the last tap that was held off fell. */
let taken = { x: 0, y: 0 };

/** Lies over a window, and takes the taps that are held off. */
export function TapShield({ up = false }: { up?: boolean }) {
  const areas = useStore(held);
  function take({ nativeEvent: { pageX: x, pageY: y } }: GestureResponderEvent) {
    // Letters fall here and there. Whoever wants to press a key taps it again, and does not have to wait anew.
    const again = Math.hypot(x - taken.x, y - taken.y) < HIT / 2;
    taken = { x, y };
    if (areas.includes(WRITTEN_AT) && !again) hold(WRITTEN_AT, WRITER_MS);
    return true;
  }
  return [...areas, ...(up ? [WINDOW] : [])].map((area, at) => (
    <View key={at} style={area} onStartShouldSetResponder={take} />
  ));
}
