import { StyleSheet, View } from 'react-native';

import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { Line } from './line';
import type { TxtProps } from './txt';
import { Txt } from './txt';
import { verbatimParts, verbatimText } from './verbatim-text';

export interface VerbatimProps {
  text: string;
  label?: string;
  /** For an edit: "success" for what it adds, "danger" for what it takes out. */
  tone?: 'success' | 'danger';
}

/**
 * Shows every letter of what a person is asked to allow. It is as high as its text, so what surrounds it has to scroll.
 */
export function Verbatim({ text, label, tone }: VerbatimProps) {
  const { c } = useTheme();
  return (
    <View
      style={[
        styles.box,
        { backgroundColor: tone ? c[`color-${tone}-soft`] : c['color-field'], borderColor: c['color-border'] },
      ]}
    >
      <Line variant="caps" tone="faint" text={label} />
      <Txt variant="monoSmall" selectable>
        {verbatimParts(text).map((part, at) =>
          part.mark ? (
            <Txt key={at} variant="monoSmall" tone="warning">
              {part.text}
            </Txt>
          ) : (
            part.text
          ),
        )}
      </Txt>
    </View>
  );
}

/** The same for a few words in a sentence, such as a name. */
export const VerbatimTxt = ({ children, ...txt }: TxtProps & { children: string }) => (
  <Txt {...txt}>{verbatimText(children)}</Txt>
);

const styles = StyleSheet.create({
  box: {
    gap: SPACE.xs,
    paddingHorizontal: SPACE.sm + 2,
    paddingVertical: SPACE.sm,
    borderRadius: RADIUS.md,
    borderWidth: StyleSheet.hairlineWidth,
  },
});
