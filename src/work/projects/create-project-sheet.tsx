/*
 * Draws the sheet that creates a project from a name, a key and a visibility. The three values
 * live in one kept form, and typing a name may also rewrite the key through `keyFor`. Creating
 * sends the form through `kept.send`, which then closes the sheet, tells the caller and shows a
 * toast. A failure from the mutation is shown at the foot of the sheet, with a clash of keys put
 * into plainer words.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { hasStatus, reworded } from '@/core/hub/client/api-error';
import { useCreateProject } from '@/core/hub/projects/changes';
import type { Project, ProjectVisibility } from '@/core/hub/projects/records';
import { VISIBILITY_HINTS, VISIBILITY_LABELS } from '@/data/projects/project-access';
import { isProjectKey, KEY_MAX_LENGTH, suggestKey } from '@/data/projects/project-key';
import type { TextFieldHandle } from '@/platform/text-field-props';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { TextBox } from '@/ui/components/fields/text-box';
import { Segmented } from '@/ui/components/keys/segmented';
import type { Opened } from '@/ui/components/sheets/opened-anew';
import { openedAnew } from '@/ui/components/sheets/opened-anew';
import { WritingSheet } from '@/ui/components/sheets/sheet';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';
import { FormKey } from '@/work/form-key';

/**
 * Built once at module level, so the segments keep the same identity between renders. The order of
 * the ids is the order on screen.
 */
const VISIBILITIES = (['open', 'restricted'] as const).map((id) => ({ id, label: VISIBILITY_LABELS[id] }));

/**
 * The cast widens `visibility` from the literal to the whole union, so the form can also hold the
 * other choice.
 */
const BLANK = { name: '', key: '', visibility: 'open' as ProjectVisibility };

/**
 * A 409 answer gets the wording about the key; other errors, and null, pass through as they are.
 */
const inOurWords = (error: Error | null) =>
  error && hasStatus(error, 409) ? reworded(error, 'That key is already in use.') : error;

export const CreateProjectSheet = openedAnew(Form);

function Form({ onCreated, ...sheet }: Opened<{ onCreated?: (project: Project) => void }>) {
  const nameBox = useRef<TextFieldHandle>(null);
  const kept = useKeptForm('new-project', BLANK, { words: ['name', 'key'] });
  // `name` is still the old name while a change to the name box is handled, and `keyFor` depends
  // on that. If the key equals the suggestion for the old name, it is replaced by the one for the
  // new text; a key that differs was typed by hand and stays. Emptying the key box makes it follow
  // the name again.
  const { name, key, visibility } = kept.form;
  /** The key follows the name until the person types one. */
  const keyFor = (text: string) => (key === '' || key === suggestKey(name) ? suggestKey(text) : key);

  const stillFocused = useStillFocused();
  const { mutateAsync, error } = useCreateProject();
  // The name is trimmed only on sending, so spaces can be typed freely between words. The key
  // needs no such step, as the create button stays disabled until `isProjectKey` accepts it.
  const [create, creating] = useOnce(() =>
    kept.send(
      () => mutateAsync({ name: name.trim(), key, visibility }),
      (project, isOpen) => {
        if (isOpen) sheet.onClose();
        // The caller hears of the project only if the sheet is still open and the screen still has
        // focus, so a late answer does not pull the person away from elsewhere. The toast appears
        // in either case.
        if (isOpen && stillFocused()) onCreated?.(project);
        showToast(`Made ${project.name}`, 'success');
      },
    ),
  );

  return (
    <WritingSheet
      {...sheet}
      testID="create-project-sheet"
      title="New project"
      onShown={() => nameBox.current?.focus()}
      action={
        <FormKey
          testID="create-project"
          label="Create"
          accessibilityLabel="Create project"
          busy={creating}
          disabled={name.trim() === '' || !isProjectKey(key)}
          onPress={create}
        />
      }
    >
      <KeptNote kept={kept} />
      <TextBox
        ref={nameBox}
        testID="project-name"
        label="Project name"
        placeholder="Payments"
        {...kept.box('name', (text) => ({ name: text, key: keyFor(text) }))}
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
        {...kept.box('key', (text) => ({ key: text.toUpperCase() }))}
      />
      <View style={styles.visibility}>
        <Txt variant="caption" tone="muted">
          Visibility
        </Txt>
        <Segmented segments={VISIBILITIES} value={visibility} onChange={(id) => kept.change({ visibility: id })} />
        <Caption>{VISIBILITY_HINTS[visibility]}</Caption>
      </View>
      <ErrorNotice error={inOurWords(error)} />
    </WritingSheet>
  );
}

const styles = StyleSheet.create({
  visibility: { gap: SPACE.xs, paddingBottom: SPACE.xs },
});
