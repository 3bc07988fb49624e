import { useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import type { TextInputChangeEvent } from 'react-native';
// eslint-disable-next-line no-restricted-imports -- This is the app's own.
import { Text, TextInput } from 'react-native';

import { afterTwoFrames } from './after-two-frames';
import { withTyped, withWordAnew } from './text-edits';
import type { TextFieldProps } from './text-field-props';
import { noteTyped, noteWriter, useWhenDrawn, writtenIn } from './typing';

const START = { start: 0, end: 0 };

/** By then the keyboard has heard that the caret stands elsewhere. */
const HEARD_MS = 200;

/**
 * React Native's field, in which the app may change the text while somebody types. Android's own field drops such a change
 * if a letter was typed before it arrived, and tells the letter in the old text.
 */
export function TextField({
  ref,
  value,
  children,
  caret,
  onChangeText,
  onSelectionChange,
  onSubmitEditing,
  onFocus,
  onBlur,
  ...input
}: TextFieldProps) {
  const field = useRef<TextInput>(null);
  // What the field may hold: the text that it has told last, and those that the app has set since.
  const texts = useRef([value]);
  const caretAt = useRef(0);
  const movedAt = useRef(0);
  const now = () => texts.current.at(-1) ?? '';
  useLayoutEffect(() => {
    if (value !== texts.current.at(-1)) texts.current.push(value);
  }, [value]);

  function changed({ nativeEvent, timeStamp }: TextInputChangeEvent) {
    const { text, selection } = nativeEvent as typeof nativeEvent & { selection: { end: number } };
    // Typing changes nothing behind the caret. That tells into which text the letter was typed. What is filled in stands
    // behind the caret as a whole, and may be what the app has just taken out.
    const behind = text.slice(selection.end);
    const length = caretAt.current + behind.length;
    const before =
      texts.current.findLast((one) => one !== text && one.length === length && one.endsWith(behind)) ?? now();
    const [told = ''] = texts.current;
    const written = text.slice(caretAt.current, selection.end);
    // With nothing in front of the caret no word is half written, and a whole one may come from a suggestion.
    const mayBeAnew =
      caretAt.current > 0 &&
      before !== told &&
      told.endsWith(behind) &&
      timeStamp < movedAt.current + HEARD_MS &&
      /^[\p{L}\p{N}]./u.test(written);
    const anew = mayBeAnew ? withWordAnew(told, written, behind) : undefined;
    const [from, typed] = anew === undefined ? [before, text] : [told, anew];
    const both = from === now() ? typed : withTyped(now(), from, typed);
    texts.current = both === text ? [text] : [text, both];
    caretAt.current = selection.end;
    void noteTyped();
    onChangeText?.(both);
  }

  useEffect(() => {
    const drawn = now();
    // As a property, the selection would arrive without its text. Behind what was typed meanwhile it stands by itself.
    if (caret) afterTwoFrames(() => drawn === now() && field.current?.setSelection(caret.start, caret.end));
  }, [caret]);

  // Android shows the part of a long line in which the caret stands. Until somebody writes there, that is the beginning.
  const [focused, setFocused] = useState(!!input.autoFocus);
  const atStart = !focused && !input.multiline;
  useImperativeHandle(ref, () => ({
    focus() {
      if (atStart) field.current?.setSelection(now().length, now().length);
      field.current?.focus();
    },
    isFocused: () => writtenIn() === field.current,
  }));
  useLayoutEffect(() => (focused && field.current ? noteWriter(field.current) : undefined), [focused]);

  return (
    <TextInput
      ref={field}
      selection={atStart ? START : undefined}
      {...input}
      // Android takes a value or children, never both.
      {...(children === undefined ? { value } : { children: <Text>{children}</Text> })}
      onChange={changed}
      onSelectionChange={(event) => {
        caretAt.current = event.nativeEvent.selection.end;
        movedAt.current = event.timeStamp;
        onSelectionChange?.(event);
      }}
      onSubmitEditing={useWhenDrawn(onSubmitEditing)}
      onFocus={(event) => {
        setFocused(true);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        setFocused(false);
        onBlur?.(event);
      }}
    />
  );
}
