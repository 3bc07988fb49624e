import { Pressable, StyleSheet } from 'react-native';

import { IconKey } from '@/ui/components/keys/icon-key';
import { Surface } from '@/ui/components/pages/surface';
import { Aside } from '@/ui/components/text/txt';
import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';
import { PageSection } from '@/work/page-section';

interface IssueDescriptionProps {
  text: string;
  /** It was first written elsewhere, and may hold what is no markdown. */
  outside: boolean;
  /** Without it the text can only be read. */
  onEdit?: () => void;
}

export function IssueDescription({ text, outside, onEdit }: IssueDescriptionProps) {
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
            <Aside>{onEdit ? 'No description yet. Tap to write what needs doing and why.' : 'No description.'}</Aside>
          ) : (
            <Markdown outside={outside} text={text} selectable={!onEdit} />
          )}
        </Pressable>
      </Surface>
    </PageSection>
  );
}

const styles = StyleSheet.create({
  text: { padding: SPACE.lg },
});
