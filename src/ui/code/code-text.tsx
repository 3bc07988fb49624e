import { View } from 'react-native';

import type { TxtProps } from '@/ui/components/text/txt';
import { Txt } from '@/ui/components/text/txt';

import { cutLine, drawnRow } from './code-lines';

/** A phone lays out a whole text before it draws any of it, so a long one is cut. */
const ROWS_IN_TEXT = 100;

/** Code or output that can be selected. It is made for a block that scrolls sideways. */
export function CodeText({ children, ...text }: Omit<TxtProps, 'children'> & { children: string }) {
  const rows = children.split('\n').flatMap(cutLine).map(drawnRow);
  return (
    <View>
      {Array.from({ length: Math.ceil(rows.length / ROWS_IN_TEXT) }, (_, at) => (
        <Txt key={at} {...text}>
          {rows.slice(at * ROWS_IN_TEXT, (at + 1) * ROWS_IN_TEXT).join('\n')}
        </Txt>
      ))}
    </View>
  );
}
