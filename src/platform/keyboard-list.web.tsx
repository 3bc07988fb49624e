import type { KeyboardAwareLegendList } from '@legendapp/list/keyboard';
import { LegendList } from '@legendapp/list/react-native';
import type { ComponentProps } from 'react';

/** The browser itself scrolls the list, as it does a `ScrollView`, without the page's script. */
const LAYER = { willChange: 'transform' } as object;

/**
 * The same list without room for a keyboard, which a browser does not have. Following the scrolling for that would cost
 * a layout with every move.
 */
export const KeyboardList = (({ style, ...list }: ComponentProps<typeof LegendList>) => (
  <LegendList {...list} style={[style, LAYER]} />
)) as typeof KeyboardAwareLegendList;

/** In a browser the list stops short of its end when a row on the way is higher than was guessed. */
export const SCROLLS_SMOOTHLY = false;
