import { Dimensions } from 'react-native';

import { TYPE } from '@/ui/theme/tokens';

import type { TxtVariant } from './txt';
import { variants } from './txt';

/** How wide the letters of body text are. */
const WIDTHS = new Map(
  Object.entries({
    4: "!'(),-./:;Iijl|",
    5: '"[]frt',
    8: '7?TZaceksvxyz',
    10: 'ABCDGHKNOPQRSUV',
    13: '%@MWmw',
  }).flatMap(([width, letters]) => [...letters].map((letter) => [letter, Number(width)])),
);

const SPACE_WIDTH = 4;
const MOST = 9;
/** From this character on there are the scripts of East Asia, and emoji, which are as wide as they are high. */
const SQUARE = '\u2e80';

const letterWidth = (letter: string) => WIDTHS.get(letter) ?? (letter < SQUARE ? MOST : TYPE.body);

/** About how high a text will be on this phone, beside the margins that are given. */
export function textHeight(text: string, margins: number, variant: TxtVariant = 'body') {
  const { width, fontScale } = Dimensions.get('window');
  const { fontSize, lineHeight } = variants[variant];
  const room = ((width - margins) / fontScale) * (TYPE.body / fontSize);
  let lines = 0;
  for (const line of text.split('\n')) {
    lines++;
    let used = 0;
    for (const word of line.split(' ')) {
      let wide = 0;
      for (const letter of word) wide += letterWidth(letter);
      if (used > 0 && used + wide > room) {
        lines++;
        used = 0;
      }
      // A word that is longer than a line is broken.
      lines += Math.floor(wide / room);
      used += (wide % room) + SPACE_WIDTH;
    }
  }
  return lines * lineHeight * fontScale;
}
