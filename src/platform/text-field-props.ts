import type { ReactNode, Ref } from 'react';
import type { TextInputProps } from 'react-native';

export interface TextFieldHandle {
  focus(): void;
  isFocused(): boolean;
}

export interface TextFieldProps extends Omit<TextInputProps, 'onChange' | 'defaultValue'> {
  ref?: Ref<TextFieldHandle>;
  value: string;
  /**
   * The same text for a box of several lines, whole or cut into `Text`s. They may change its colours, but not the width
   * of its letters. A box that places its caret needs it: Android then leaves the caret at its distance to the end when the
   * app changes the text.
   */
  children?: ReactNode;
  /** Where the caret shall go. Each new value is applied once, when the text has been drawn. */
  caret?: { start: number; end: number };
}
