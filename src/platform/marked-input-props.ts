import type { ReactNode } from 'react';
import type { TextInputProps, TextStyle } from 'react-native';

export interface MarkedInputProps extends Omit<TextInputProps, 'style' | 'selection'> {
  value: string;
  /** The same text, cut into `Text`s. They may change its colours, but not the width of its letters. */
  children: ReactNode;
  /** Where the caret shall go. Each new value is applied once, when the text has been drawn. */
  caret?: { start: number; end: number };
  style: TextStyle;
}
