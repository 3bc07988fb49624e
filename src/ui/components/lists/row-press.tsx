import type { PressProps } from '@/ui/components/keys/press';
import { Press } from '@/ui/components/keys/press';
import { useTheme } from '@/ui/theme/use-theme';

/** A row of a card that can be tapped. It keeps its size, and its ground lights up. */
export function RowPress(press: Omit<PressProps, 'scale' | 'pressedStyle'>) {
  const { c } = useTheme();
  return <Press {...press} scale={1} pressedStyle={{ backgroundColor: c['color-fill-hover'] }} />;
}
