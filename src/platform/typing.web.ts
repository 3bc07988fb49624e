import type { TextStyle, ViewProps } from 'react-native';

export const GROWS_WITH_TEXT = { fieldSizing: 'content' } as TextStyle;

export const KEEPS_FOCUS = { onMouseDown: (press: MouseEvent) => press.preventDefault() } as ViewProps;
