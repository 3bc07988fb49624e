import { Pressable, StyleSheet } from 'react-native';

import { IconKey } from '@/ui/components/icon-key';
import { Surface } from '@/ui/components/surface';
import { Txt } from '@/ui/components/txt';
import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';
import { PageSection } from '@/work/page-section';

/** The text of an issue. Without `onEdit` it was copied from elsewhere, and can only be read. */
export function IssueDescription({ text, onEdit }: { text: string; onEdit?: () => void }) {
  return (
    <PageSection
      label="Description"
      action={
        onEdit && (
          <IconKey testID="edit-description" icon="pencil" label="Edit the description" size={32} onPress={onEdit} />
        )
      }
    >
      <Surface testID="issue-description">
        {/* No button for a screen reader, as the text may hold links. To edit it there is the pencil. */}
        <Pressable accessible={false} tabIndex={-1} onPress={onEdit} style={styles.text}>
          {text.trim() === '' ? (
            <Txt variant="small" tone="faint">
              {onEdit ? 'No description yet. Tap to write what needs doing and why.' : 'No description.'}
            </Txt>
          ) : (
            <Markdown outside={!onEdit} text={text} selectable={!onEdit} />
          )}
        </Pressable>
      </Surface>
    </PageSection>
  );
}

const styles = StyleSheet.create({
  text: { padding: SPACE.lg },
});
