/** A `LegendList` that makes room for the keyboard. */
export { KeyboardAwareLegendList as KeyboardList } from '@legendapp/list/keyboard';

export const SCROLLS_SMOOTHLY = true;
