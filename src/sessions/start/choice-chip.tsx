/*
 * Draws the small pills of the start form. A chip holds no choice itself: it shows the label it is
 * given, and a press reports the name of its sheet to the caller, which opens it. The row lets the
 * pills wrap onto further lines, and a separate pill without a press shows what the form cannot
 * change.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/components/keys/press';
import { touchSlop } from '@/ui/components/keys/touch-slop';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Detail, Txt } from '@/ui/components/text/txt';
import { ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/**
 * Serves both as the least height of a chip and as the size from which the touch area is worked
 * out. Both must use the same number.
 */
const HEIGHT = 32;

/**
 * The fill and ink are keys into the theme's colours, and text is a tone of Txt. The const
 * assertion keeps them as exact names, so the lookups are type-checked and a new entry here
 * becomes a valid tone by itself.
 */
const TONES = {
  quiet: { fill: 'color-fill', ink: 'color-muted', text: 'text' },
  accent: { fill: 'color-accent-soft', ink: 'color-accent-ink', text: 'accent' },
  warning: { fill: 'color-warning-soft', ink: 'color-warning', text: 'warning' },
} as const;

interface ChoiceChipProps {
  icon?: IconName;
  /** Stands in the place of the icon. */
  leading?: ReactNode;
  /**
   * Often only the value, such as "Whole project", which is why the spoken label is required
   * separately and says what is being chosen.
   */
  label: string;
  accessibilityLabel: string;
  tone?: keyof typeof TONES;
  disabled?: boolean;
  /** The name of the sheet that changes the choice. */
  sheet: string;
  onOpen: (sheet: string) => void;
}

/** Shows one choice, and opens the sheet that changes it. */
export function ChoiceChip(props: ChoiceChipProps) {
  // An icon is drawn only when leading is null or undefined, and a chip with neither shows just
  // its label. A disabled chip is faded and loses its chevron, as there is nothing to open.
  const { icon, leading, label, accessibilityLabel, tone = 'quiet', disabled = false, sheet, onOpen } = props;
  const { c } = useTheme();
  const { fill, ink, text } = TONES[tone];
  return (
    <Press
      testID={`choice-${sheet}`}
      accessibilityLabel={accessibilityLabel}
      onPress={() => onOpen(sheet)}
      disabled={disabled}
      hitSlop={touchSlop(HEIGHT)}
      style={[styles.chip, { backgroundColor: c[fill] }, disabled && styles.disabled]}
    >
      {leading ?? (icon && <Icon name={icon} size={ICON.sm} color={c[ink]} />)}
      <Txt variant="smallStrong" tone={text} numberOfLines={1} style={styles.label}>
        {label}
      </Txt>
      {!disabled && <Icon name="chevronDown" size={12} color={c[ink]} />}
    </Press>
  );
}

export const ChoiceRow = ({ children, testID }: { children: ReactNode; testID?: string }) => (
  <View testID={testID} style={styles.row}>
    {children}
  </View>
);

/** The branch that is checked out in the folder itself. It cannot be changed in the form. */
export function CheckoutHere({ text, several }: { text: string; several: boolean }) {
  const { c } = useTheme();
  return (
    <View
      testID="checkout-here"
      accessible
      role="group"
      accessibilityLabel={several ? `The checkouts: ${text}` : `The checkout is ${text}`}
      style={[styles.chip, { borderWidth: StyleSheet.hairlineWidth, borderColor: c['color-border'] }]}
    >
      <Icon name="branch" size={ICON.sm} color={c['color-faint']} />
      <Detail numberOfLines={1} style={styles.label}>
        {text}
      </Detail>
    </View>
  );
}

/**
 * A chip can shrink and is at most as wide as its row, so a long branch name is cut inside the
 * label. The height is a minimum, which lets larger text make the chip taller.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.sm },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    gap: 6,
    maxWidth: '100%',
    minHeight: HEIGHT,
    paddingHorizontal: 10,
    borderRadius: RADIUS.pill,
  },
  label: { flexShrink: 1 },
  disabled: { opacity: 0.55 },
});
