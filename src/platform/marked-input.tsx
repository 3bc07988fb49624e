import { useEffect, useRef } from 'react';
import { Text, TextInput } from 'react-native';

import { afterTwoFrames } from './after-two-frames';
import type { MarkedInputProps } from './marked-input-props';

/** A box of several lines in which some words have colours of their own. Android takes a value or children, never both. */
export function MarkedInput({ value: _, children, caret, ...input }: MarkedInputProps) {
  const box = useRef<TextInput>(null);
  // As a property, the selection would arrive without its text. The box ignores the call when a letter was typed
  // meanwhile.
  useEffect(() => {
    if (caret) afterTwoFrames(() => box.current?.setSelection(caret.start, caret.end));
  }, [caret]);
  return (
    <TextInput ref={box} multiline {...input}>
      <Text>{children}</Text>
    </TextInput>
  );
}
