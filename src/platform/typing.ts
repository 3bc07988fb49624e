// What a phone does by itself around a text box, while a browser has to be told.
import { useLayoutEffect, useRef } from 'react';
import type { TextStyle, ViewProps } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';

/** For a box of several lines. */
export const GROWS_WITH_TEXT: TextStyle = {};

/** For a view with keys beside a box: pressing them leaves the focus in the box. */
export const KEEPS_FOCUS: ViewProps = {};

/** For a scroller around text boxes: a finger that drags it puts the keyboard away. */
export const DRAG_HIDES_KEYBOARD: 'on-drag' | 'none' = 'on-drag';

/**
 * The boxes that have Android's focus: one in each window, and that of the front window last. React Native knows only one,
 * and forgets the one under a sheet for good when somebody writes in the sheet.
 */
const writers = new Set<Writer>();

type Writer = Record<'focus' | 'blur', () => void>;

export function noteWriter(box: Writer) {
  writers.add(box);
  return () => void writers.delete(box);
}

/** The box in which somebody writes. */
export const writtenIn = () => [...writers].at(-1);

export function hideKeyboard() {
  const box = writtenIn();
  // React Native blurs only the box that it knows.
  if (KeyboardController.isVisible()) box?.focus();
  box?.blur();
}

/** Whether the box in which somebody writes has gone, while the keyboard is still there. */
export const isWriterCutOff = () => KeyboardController.isVisible() && !writtenIn();

/** Whether somebody has typed what React has yet to draw. */
let isTyped = false;

export async function noteTyped() {
  isTyped = true;
  await null;
  isTyped = false;
}

/**
 * For what acts on a form as it is drawn. All that has waited for a busy app reaches it at once, and React draws only then: a
 * press would miss the letter before it.
 */
export function useWhenDrawn<Event>(act?: (event: Event) => void) {
  const latest = useRef(act);
  useLayoutEffect(() => void (latest.current = act));
  return act && ((event: Event) => (isTyped ? void Promise.resolve().then(() => latest.current?.(event)) : act(event)));
}
