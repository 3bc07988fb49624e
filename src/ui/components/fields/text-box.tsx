/*
 * Puts a caption above and a hint below a text field in the app's colours. What it does not use
 * itself goes on to the platform's field, after the defaults, so a caller can replace the colours,
 * the spoken label or `multiline`. The caller's `style` comes last and wins over the looks chosen
 * here.
 */
import { StyleSheet, View } from 'react-native';

import { TextField } from '@/platform/text-field';
import type { TextFieldProps } from '@/platform/text-field-props';
import { GROWS_WITH_TEXT } from '@/platform/typing';
import { Line } from '@/ui/components/text/line';
import { FONT, HIT, RADIUS, SPACE, TYPE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { inputColours } from './input-colours';

export interface TextBoxProps extends TextFieldProps {
  /**
   * Also read out by a screen reader. Without it the placeholder is read instead.
   */
  label?: string;
  hint?: string;
  /** For texts that are read letter by letter, such as code, keys and addresses. */
  mono?: boolean;
  /** The box is one line high at first, and grows with its text up to the style's `maxHeight`. */
  grows?: boolean;
}

/**
 * `grows` makes the field multiline, but the tall `multiline` style looks only at what the caller
 * passed in `input`. So a box with `grows` alone begins low instead of 110 high.
 */
export function TextBox({ label, hint, mono = false, grows = false, style, ...input }: TextBoxProps) {
  const { c } = useTheme();
  return (
    <View style={styles.column}>
      <Line variant="caption" tone="muted" text={label} />
      <TextField
        accessibilityLabel={label ?? input.placeholder}
        {...inputColours(c)}
        multiline={grows}
        {...input}
        style={[
          styles.box,
          {
            color: c['color-text'],
            backgroundColor: c['color-field'],
            borderColor: c['color-border'],
            fontFamily: mono ? FONT.mono : FONT.regular,
          },
          input.multiline && styles.multiline,
          grows && styles.grows,
          style,
        ]}
      />
      <Line variant="caption" tone="faint" text={hint} />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: SPACE.xs },
  box: {
    minHeight: HIT + 4,
    paddingHorizontal: SPACE.md,
    paddingVertical: SPACE.sm,
    borderRadius: RADIUS.lg,
    borderWidth: StyleSheet.hairlineWidth,
    fontSize: TYPE.body,
  },
  multiline: { minHeight: 110, paddingVertical: SPACE.md, textAlignVertical: 'top' },
  grows: { paddingVertical: SPACE.md, ...GROWS_WITH_TEXT },
});
