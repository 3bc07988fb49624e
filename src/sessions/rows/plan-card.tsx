/*
 * Shows a proposed plan as a card whose head is one large press target, with the full text and a
 * key to copy it below. The flag from useUnfolded decides everything that changes: the spoken
 * label, the direction of the chevron and whether the body is there at all.
 */
import { StyleSheet, View } from 'react-native';

import { copyText } from '@/ui/components/feedback/copy-text';
import { Key } from '@/ui/components/keys/key';
import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import { Surface } from '@/ui/components/pages/surface';
import { Txt } from '@/ui/components/text/txt';
import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { RowOf } from './conversation-row';
import { LineChevron } from './quiet-line';
import { useUnfolded } from './use-unfolded';

/** A plan that the agent proposed, folded to its title. */
export function PlanCard({ row: { key, title, text } }: { row: RowOf<'plan'> }) {
  const { c } = useTheme();
  // The body is mounted only while this is open, so a long plan is not rendered as Markdown before
  // somebody unfolds it.
  const [open, toggle] = useUnfolded();
  // The copy key stands outside the Press of the head, so using it does not fold the card. It
  // copies the Markdown source, not the rendered words.
  return (
    <Surface testID={`plan-${key}`} kind="flat">
      <Press
        testID={`plan-toggle-${key}`}
        scale={1}
        onPress={toggle}
        accessibilityLabel={open ? 'Fold the plan' : 'Read the plan'}
        style={styles.head}
      >
        <Icon name="book" color={c['color-accent-ink']} />
        <View style={styles.words}>
          <Txt variant="caps" tone="accent">
            Plan
          </Txt>
          <Txt variant="smallStrong" numberOfLines={2}>
            {title || "The agent's plan"}
          </Txt>
        </View>
        <LineChevron name={open ? 'chevronUp' : 'chevronDown'} size={16} />
      </Press>
      {open && (
        <View style={styles.body}>
          <Markdown text={text} />
          <View style={styles.keys}>
            <Key
              testID={`plan-copy-${key}`}
              label="Copy the plan"
              icon="copy"
              kind="quiet"
              size="sm"
              onPress={() => void copyText(text)}
            />
          </View>
        </View>
      )}
    </Surface>
  );
}

/**
 * Head and body each bring their own padding, so that the padded strip around the title belongs to
 * the press target too.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md, padding: SPACE.md },
  words: { flex: 1, gap: SPACE.xxs },
  body: { gap: SPACE.sm, paddingHorizontal: SPACE.md, paddingBottom: SPACE.sm },
  keys: { flexDirection: 'row', marginLeft: -SPACE.sm },
});
