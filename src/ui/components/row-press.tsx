import { useTheme } from '@/ui/theme/use-theme';

import type { PressProps } from './press';
import { Press } from './press';

/** A row of a card that can be tapped. It keeps its size, and its ground lights up. */
export function RowPress(press: Omit<PressProps, 'scale' | 'pressedStyle'>) {
  const { c } = useTheme();
  return <Press {...press} scale={1} pressedStyle={{ backgroundColor: c['color-fill-hover'] }} />;
}
