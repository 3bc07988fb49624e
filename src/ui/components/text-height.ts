import { Dimensions } from 'react-native';

import { TYPE } from '@/ui/theme/tokens';

import type { TxtVariant } from './txt';
import { variants } from './txt';

/** How wide the letters of body text are. One that is not listed is as wide as most. */
const MOST = 9;
const WIDTHS = new Map(
  Object.entries({
    4: " !'(),-./:;Iijl|",
    5: '"[]frt',
    8: '7?TZaceksvxyz',
    10: 'ABCDGHKNOPQRSUV',
    13: '%@MWmw',
  }).flatMap(([width, letters]) => [...letters].map((letter) => [letter, Number(width)])),
);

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
      for (const letter of word) wide += WIDTHS.get(letter) ?? MOST;
      if (used > 0 && used + wide > room) {
        lines++;
        used = 0;
      }
      used += wide + WIDTHS.get(' ')!;
    }
  }
  return lines * lineHeight * fontScale;
}
