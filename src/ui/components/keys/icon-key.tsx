import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useWhenDrawn } from '@/platform/typing';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { HIT, ICON } from '@/ui/theme/tokens';
import type { CurrentTheme } from '@/ui/theme/use-theme';
import { useTheme } from '@/ui/theme/use-theme';

import type { HapticKind } from './haptic';
import type { KeyLook } from './key';
import { Press } from './press';

export type IconKeyKind = 'plain' | 'primary' | 'danger' | 'glass';

export interface IconKeyProps {
  icon: IconName;
  /** The words for a screen reader, as the key shows none. */
  label: string;
  onPress?: () => void;
  kind?: IconKeyKind;
  size?: number;
  /** Shows a dot, which means that there is something new. */
  badge?: boolean;
  disabled?: boolean;
  /** A spinner takes the place of the icon, and the key takes no press. */
  busy?: boolean;
  /** For a key that opens and closes something. */
  expanded?: boolean;
  /** The key does not shrink under the finger. For the rows of long lists, where each animation would cost time. */
  still?: boolean;
  haptic?: HapticKind;
  again?: boolean;
  testID?: string;
}

/** A round button with an icon. It can be touched over 44 by 44 at least, however small it is drawn. */
export function IconKey({
  icon,
  label,
  kind = 'plain',
  size = HIT,
  badge = false,
  disabled = false,
  busy = false,
  expanded,
  still = false,
  onPress,
  ...press
}: IconKeyProps) {
  const theme = useTheme();
  const look = LOOKS[kind](theme);
  return (
    <Press
      {...press}
      onPress={useWhenDrawn(onPress)}
      scale={still ? 1 : undefined}
      disabled={disabled || busy}
      aria-busy={busy || undefined}
      aria-expanded={expanded}
      accessibilityLabel={label}
      hitSlop={Math.max(0, HIT - size) / 2}
      style={[
        styles.key,
        { width: size, height: size, borderRadius: size / 2, backgroundColor: look.fill },
        look.border !== undefined && { borderWidth: StyleSheet.hairlineWidth, borderColor: look.border },
        disabled && styles.disabled,
      ]}
      pressedStyle={look.pressed && { backgroundColor: look.pressed }}
    >
      {busy ? (
        <ActivityIndicator aria-hidden size="small" color={look.ink} />
      ) : (
        <Icon name={icon} size={(size >= HIT ? ICON.lg : ICON.md) - 2} color={look.ink} />
      )}
      {badge && (
        <View
          style={[styles.badge, { backgroundColor: theme.c['color-accent'], borderColor: theme.c['field-base'] }]}
        />
      )}
    </Press>
  );
}

const LOOKS: Record<IconKeyKind, (theme: CurrentTheme) => KeyLook> = {
  plain: ({ c }) => ({ ink: c['color-text'], pressed: c['color-fill-hover'] }),
  primary: ({ p }) => ({ ink: p.onInk, fill: p.fg }),
  danger: ({ c }) => ({ ink: c['color-danger'], fill: c['color-danger-soft'] }),
  glass: ({ c, p }) => ({ ink: c['color-text'], fill: p.fillStrong, border: c['color-border'] }),
};

const styles = StyleSheet.create({
  key: { alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.4 },
  badge: { position: 'absolute', top: 8, right: 8, width: 9, height: 9, borderRadius: 5, borderWidth: 1.5 },
});
