// The second tap of a double tap must not reach what the first one brought under the finger.
import { StyleSheet, View } from 'react-native';
import { createStore, useStore } from 'zustand';

const DOUBLE_TAP_MS = 300;

const held = createStore(() => false);
let timer: ReturnType<typeof setTimeout> | undefined;

/** Call it in a press that puts something else in its place. Sheets and `go` do it by themselves. */
export function holdTaps() {
  held.setState(true, true);
  clearTimeout(timer);
  timer = setTimeout(() => held.setState(false, true), DOUBLE_TAP_MS);
}

/** Lies over a window, and takes its touches while they are held. */
export const TapShield = ({ up = false }: { up?: boolean }) =>
  (useStore(held) || up) && <View style={StyleSheet.absoluteFill} onStartShouldSetResponder={() => true} />;
