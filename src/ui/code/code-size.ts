import { useWindowDimensions } from 'react-native';

import { FONT, TYPE } from '@/ui/theme/tokens';

const ROW_HEIGHT = 20;
const LETTER_WIDTH = 0.6;

export type CodeSize = ReturnType<typeof useCodeSize>;

/**
 * How high each row of code is, how wide a column, and the look of its text. They follow the phone's font size. The text
 * itself must not (`allowFontScaling`): then it would grow twice.
 */
export function useCodeSize() {
  const { fontScale } = useWindowDimensions();
  const fontSize = TYPE.caption * fontScale;
  const row = ROW_HEIGHT * fontScale;
  return { row, column: LETTER_WIDTH * fontSize, text: { fontFamily: FONT.mono, fontSize, lineHeight: row } };
}
