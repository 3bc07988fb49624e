// The second tap of a double tap must not reach what the first one brought under the finger.
import { useEffectEvent, useLayoutEffect } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { StyleSheet, TextInput, View } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';
import { createStore, useStore } from 'zustand';

import { subscribeShownPlace } from '@/core/hub/shown-place';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { HIT } from '@/ui/theme/tokens';

const DOUBLE_TAP_MS = 300;
/** After this time somebody who saw nothing happen may tap again, and means it. */
const ANOTHER_TAP_MS = 600;

/** Somebody who writes does not see at once that the box and the keyboard have gone, and that letters fall on keys. */
const WRITER_MS = 1000;

/** For how long after the last tap all taps are held off; 0 when they are not. */
const everywhere = createStore(() => 0);
let timer: ReturnType<typeof setTimeout> | undefined;

/** Call it in a press that puts something else in its place. Sheets and `go` do it by themselves. */
export function holdTaps(ms = DOUBLE_TAP_MS) {
  everywhere.setState(ms, true);
  clearTimeout(timer);
  timer = setTimeout(() => everywhere.setState(0, true), ms);
}

/** The box in which somebody writes has gone, and the keyboard is still there. */
const cutsOffWriter = () => KeyboardController.isVisible() && !TextInput.State.currentlyFocusedInput()?.isConnected;

/**
 * For keys that come or change by themselves, maybe where a finger is about to tap something else. `what` names what they
 * do or are asked for, and is empty while there are none.
 */
export function useTapsHeldFor(what: string) {
  const focused = useFocused();
  const hold = useEffectEvent(() => focused && holdTaps(cutsOffWriter() ? WRITER_MS : undefined));
  useLayoutEffect(() => {
    if (what) hold();
  }, [what]);
}

interface Place {
  x: number;
  y: number;
}

/** The place of the last tap, for as long as something else may lie there now than what the person wanted to tap. */
const held = createStore<{ place: Place | null }>(() => ({ place: null }));
let last: (Place & { key: object; at: number }) | undefined;
let placeTimer: ReturnType<typeof setTimeout> | undefined;

/** Holds off taps at the place of the last press. Everything else can be tapped. */
function holdPlace(from = Date.now()) {
  const left = from + ANOTHER_TAP_MS - Date.now();
  if (!last || left <= 0) return;
  held.setState({ place: last });
  clearTimeout(placeTimer);
  placeTimer = setTimeout(() => held.setState({ place: null }), left);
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

/** Lies over a window, and takes the taps that are held off. */
export function TapShield({ up = false }: { up?: boolean }) {
  const all = useStore(everywhere);
  const place = useStore(held, (state) => state.place);
  const spot = place && { left: place.x - HIT / 2, top: place.y - HIT / 2, width: HIT, height: HIT };
  function take() {
    if (all === WRITER_MS) holdTaps(all);
    return true;
  }
  return (
    (all > 0 || up || spot) && (
      <View style={all || up ? StyleSheet.absoluteFill : [styles.spot, spot]} onStartShouldSetResponder={take} />
    )
  );
}

const styles = StyleSheet.create({
  spot: { position: 'absolute' },
});
