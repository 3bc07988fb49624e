import type { IconProps } from '@/ui/components/marks/icon';
import { Icon } from '@/ui/components/marks/icon';
import { useTheme } from '@/ui/theme/use-theme';

/** An icon that has its colour only while what it stands for is on. */
export function LitIcon({ lit, ...icon }: Omit<IconProps, 'color'> & { lit: boolean }) {
  const { c } = useTheme();
  return <Icon {...icon} color={c[lit ? 'color-accent-ink' : 'color-muted']} />;
}
