import type { KeyboardAwareLegendList } from '@legendapp/list/keyboard';
import { LegendList } from '@legendapp/list/react-native';
import type { ComponentProps } from 'react';

/** Scrolled without the page's own script, as a `ScrollView` is. */
const LAYER = { willChange: 'transform' } as object;

/** A browser has no keyboard to make room for. To follow the scrolling for one would cost it a layout with every move. */
export const KeyboardList = (({ style, ...list }: ComponentProps<typeof LegendList>) => (
  <LegendList {...list} style={[style, LAYER]} />
)) as typeof KeyboardAwareLegendList;

/** In a browser the list stops short of its end when a row on the way is higher than was guessed. */
export const SCROLLS_SMOOTHLY = false;
