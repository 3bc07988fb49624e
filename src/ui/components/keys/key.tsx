import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useWhenDrawn } from '@/platform/typing';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Txt } from '@/ui/components/text/txt';
import { HIT, ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import type { CurrentTheme } from '@/ui/theme/use-theme';
import { useTheme } from '@/ui/theme/use-theme';

import type { HapticKind } from './haptic';
import { Press } from './press';
import { touchSlop } from './touch-slop';

export const KEY_HEIGHT = { lg: 52, md: HIT, sm: 34 } as const;

export type KeyKind = 'primary' | 'secondary' | 'danger' | 'ghost' | 'quiet';

export interface KeyProps {
  label: string;
  onPress?: () => void;
  kind?: KeyKind;
  size?: keyof typeof KEY_HEIGHT;
  icon?: IconName;
  trailingIcon?: IconName;
  /** A spinner takes the place of the label, and the key takes no press. */
  busy?: boolean;
  disabled?: boolean;
  wide?: boolean;
  lines?: number;
  haptic?: HapticKind;
  testID?: string;
  accessibilityLabel?: string;
}

export function Key({
  label,
  kind = 'secondary',
  size = 'md',
  icon,
  trailingIcon,
  busy = false,
  disabled = false,
  wide = false,
  lines = 1,
  haptic,
  accessibilityLabel = label,
  onPress,
  ...press
}: KeyProps) {
  const look = LOOKS[kind](useTheme());
  const small = size === 'sm';
  return (
    <Press
      {...press}
      onPress={useWhenDrawn(onPress)}
      haptic={haptic ?? (kind === 'primary' ? 'light' : 'select')}
      disabled={disabled || busy}
      aria-busy={busy}
      accessibilityLabel={accessibilityLabel}
      hitSlop={touchSlop(KEY_HEIGHT[size])}
      style={[
        styles.key,
        {
          minHeight: KEY_HEIGHT[size],
          paddingHorizontal: small ? SPACE.md : SPACE.lg,
          backgroundColor: look.fill,
          borderColor: look.border ?? 'transparent',
        },
        wide && styles.wide,
        lines !== 1 && styles.tall,
        disabled && styles.disabled,
      ]}
      pressedStyle={look.pressed && { backgroundColor: look.pressed }}
    >
      {busy && <ActivityIndicator aria-hidden size="small" color={look.ink} style={styles.spinner} />}
      {/* The words keep their place under the spinner, so that the key keeps its width. */}
      <View style={[styles.content, busy && styles.hidden]}>
        {icon && <Icon name={icon} size={small ? ICON.sm : ICON.md} color={look.ink} />}
        <Txt
          variant={small ? 'smallStrong' : 'strong'}
          numberOfLines={lines}
          style={[styles.label, { color: look.ink }]}
        >
          {label}
        </Txt>
        {trailingIcon && <Icon name={trailingIcon} size={ICON.sm} color={look.ink} />}
      </View>
    </Press>
  );
}

export interface KeyLook {
  ink: string;
  fill?: string;
  border?: string;
  pressed?: string;
}

const LOOKS: Record<KeyKind, (theme: CurrentTheme) => KeyLook> = {
  primary: ({ p }) => ({ ink: p.onInk, fill: p.fg, border: p.fg }),
  secondary: ({ c, p }) => ({ ink: c['color-text'], fill: p.raised, border: p.border }),
  danger: ({ c }) => ({ ink: c['color-danger'], fill: c['color-danger-soft'] }),
  ghost: ({ c }) => ({ ink: c['color-accent-ink'], pressed: c['color-fill-hover'] }),
  quiet: ({ c }) => ({ ink: c['color-muted'], pressed: c['color-fill-hover'] }),
};

const styles = StyleSheet.create({
  key: {
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
  },
  wide: { alignSelf: 'stretch' },
  // Several lines would stand out of a pill at its corners. One line looks as in any other key.
  tall: { paddingVertical: 6, borderRadius: KEY_HEIGHT.lg / 2 },
  disabled: { opacity: 0.45 },
  spinner: { position: 'absolute' },
  content: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, maxWidth: '100%' },
  hidden: { opacity: 0 },
  label: { flexShrink: 1, textAlign: 'center' },
});
