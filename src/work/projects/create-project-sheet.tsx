import { useRef } from 'react';
import type { TextInput } from 'react-native';
import { StyleSheet, View } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { hasStatus } from '@/core/hub/client/api-error';
import { useCreateProject } from '@/core/hub/projects/changes';
import type { Project, ProjectVisibility } from '@/core/hub/projects/records';
import { VISIBILITY_HINTS, VISIBILITY_LABELS } from '@/data/projects/project-access';
import { isProjectKey, KEY_MAX_LENGTH, suggestKey } from '@/data/projects/project-key';
import { errorText } from '@/ui/components/errors';
import { Key } from '@/ui/components/key';
import { Notice } from '@/ui/components/notice';
import { Segmented } from '@/ui/components/segmented';
import { Sheet } from '@/ui/components/sheet';
import { TextBox } from '@/ui/components/text-box';
import { Txt } from '@/ui/components/txt';
import { useKept } from '@/ui/hooks/use-kept';
import { useWhenFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

export interface CreateProjectSheetProps {
  open: boolean;
  onClose: () => void;
  onCreated?: (project: Project) => void;
}

const VISIBILITIES = (['open', 'restricted'] as const).map((id) => ({ id, label: VISIBILITY_LABELS[id] }));

/** The key follows the name until the person types one. */
const BLANK = { name: '', key: '', keyTyped: false, visibility: 'open' as ProjectVisibility };

const problemText = (error: Error) => (hasStatus(error, 409) ? 'That key is already in use.' : errorText(error));

export function CreateProjectSheet({ open, onClose, onCreated }: CreateProjectSheetProps) {
  const nameBox = useRef<TextInput>(null);
  const { opening } = useKept(open || null);
  const kept = useKeptForm('new-project', BLANK, { opening });
  const { name, key, keyTyped, visibility } = kept.form;

  const whenFocused = useWhenFocused();
  const { mutateAsync, error } = useCreateProject();
  const [create, creating] = useOnce(async () => {
    const project = await kept.send(() => mutateAsync({ name: name.trim(), key, visibility }));
    onClose();
    whenFocused(() => onCreated?.(project));
  });

  return (
    <Sheet
      testID="create-project-sheet"
      title="New project"
      open={open}
      onClose={onClose}
      onShown={() => nameBox.current?.focus()}
    >
      <KeptNote kept={kept} />
      <TextBox
        ref={nameBox}
        testID="project-name"
        label="Project name"
        placeholder="Payments"
        value={name}
        onChangeText={(text) => kept.change({ name: text, key: keyTyped ? key : suggestKey(text) })}
      />
      <TextBox
        testID="project-key"
        label="Key"
        placeholder="PAY"
        hint="2 to 6 letters or digits, starting with a letter. A key never changes."
        mono
        maxLength={KEY_MAX_LENGTH}
        autoCapitalize="characters"
        autoCorrect={false}
        value={key}
        onChangeText={(text) => kept.change({ key: text.toUpperCase(), keyTyped: text !== '' })}
      />
      <View style={styles.visibility}>
        <Txt variant="caption" tone="muted">
          Visibility
        </Txt>
        <Segmented segments={VISIBILITIES} value={visibility} onChange={(id) => kept.change({ visibility: id })} />
        <Txt variant="caption" tone="faint">
          {VISIBILITY_HINTS[visibility]}
        </Txt>
      </View>
      {error && <Notice message={problemText(error)} />}
      <Key
        testID="create-project"
        label="Create project"
        kind="primary"
        wide
        busy={creating}
        disabled={name.trim() === '' || !isProjectKey(key)}
        onPress={create}
      />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  visibility: { gap: SPACE.xs, paddingBottom: SPACE.xs },
});
