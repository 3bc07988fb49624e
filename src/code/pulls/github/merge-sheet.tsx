/*
 * Lets a person choose how a pull request is merged, edit the words of the commit and send the
 * merge. The choices live in a kept form, one for each pull request, and words not yet touched
 * come from the abilities for the chosen method. Sending nests three layers: the screen's `onSend`
 * runs `send`, which hands the mutation to `kept.send`, which in turn reports whether the sheet is
 * still open. A failure shows just above the key.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { useActOnPull } from '@/data/pulls/github/changes';
import {
  allowedMethods,
  MERGE_BUTTONS,
  MERGE_METHOD_HINTS,
  MERGE_METHOD_LABELS,
  mergeDraft,
  mergeRequest,
} from '@/data/pulls/github/merge';
import type { MergeMethod } from '@/data/pulls/github/records';
import { checksText, conflicts, reviewsText } from '@/data/pulls/github/words';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { showToast } from '@/ui/components/feedback/toasts';
import { TextBox } from '@/ui/components/fields/text-box';
import { Chip } from '@/ui/components/keys/chip';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { Surface } from '@/ui/components/pages/surface';
import type { Opened } from '@/ui/components/sheets/opened-anew';
import { openedAnew } from '@/ui/components/sheets/opened-anew';
import { WritingSheet } from '@/ui/components/sheets/sheet';
import { Caption, Detail, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import type { PullSheetProps } from './sheet-props';

/**
 * `Form` relies on being mounted anew for each opening: `useState(item)` takes its value only on
 * mounting, and a form that stayed would go on sending the commit of the first opening.
 */
export const MergeSheet = openedAnew(Form);

/**
 * Holds only what the person chose or typed. Words filled in from the repository stay out, so that
 * another method can bring its own.
 */
interface MergeForm {
  method: MergeMethod;
  deleteBranch: boolean;
  /** Until the person writes, they are what the repository has for the method. */
  title?: string;
  message?: string;
}

function Form({ item, abilities, sending, onSend, ...sheet }: Opened<PullSheetProps>) {
  const { number, head_ref, base_ref } = item.pull_request;
  // The hub gets the commit that stood when the sheet opened, and refuses when somebody has pushed since.
  const [seen] = useState(item);
  const methods = allowedMethods(abilities);
  // The first allowed method is chosen to begin with. The fallback only keeps `method` defined
  // when the list is empty.
  const first: MergeForm = { method: methods[0] ?? 'merge', deleteBranch: abilities.delete_branch };
  // The id in the key keeps the forms of different pull requests apart.
  const kept = useKeptForm(`merge:${item.pull_request.id}`, first, { words: ['title', 'message'] });
  const { method, deleteBranch, title, message } = kept.form;
  const usual = mergeDraft(abilities, method);
  // `??` falls back only for undefined, so a field the person has emptied stays empty instead of
  // filling up again. Choosing another method sets both back to undefined: words written for a
  // squash do not go along to a merge.
  const draft = { title: title ?? usual.title, message: message ?? usual.message };
  // A rebase puts the existing commits on the base with their own messages and makes no merge
  // commit. The fields for words therefore go away, and an empty title no longer holds back the
  // key.
  const commits = method !== 'rebase';

  const { mutateAsync, error } = useActOnPull(item.pull_request.id);
  // Only builds and starts the request when called; `onSend` gets the function itself, so that the
  // screen can hold `sending` around the whole of it.
  const send = () =>
    kept.send(
      () => mutateAsync(mergeRequest(seen, abilities, method, draft, deleteBranch)),
      (_done, isOpen) => {
        // A sheet closed in the meantime needs no closing, but the toast comes either way, so
        // whoever has left still hears of the merge.
        if (isOpen) sheet.onClose();
        showToast('Merged', 'success');
      },
    );

  // The checks, reviews and conflicts come from the current `item`, while the request is built
  // from `seen`, so the sheet can show newer facts than the commit it sends. In both text boxes
  // `value` must follow the spread of `kept.box`, so that the draft with its filled-in words is
  // what shows. A commit title is a single line, so pasted line breaks become spaces: `Fix`, a
  // break and `login` give `Fix login`.
  return (
    <WritingSheet
      {...sheet}
      testID="merge-sheet"
      maxShare={0.94}
      title="Merge pull request"
      subtitle={`#${number} · ${head_ref} → ${base_ref}`}
    >
      <Detail>{`${checksText(item.checks)} · ${reviewsText(item.reviews)}`}</Detail>
      {conflicts(item) && (
        <Notice message={`It conflicts with ${base_ref}. Update the branch or settle the conflicts first.`} />
      )}
      <RowCard kind="flat" inset={SPACE.lg}>
        {methods.map((one) => (
          <ListRow
            key={one}
            testID={`method-${one}`}
            title={MERGE_METHOD_LABELS[one]}
            subtitle={MERGE_METHOD_HINTS[one]}
            subtitleLines={4}
            selected={one === method}
            onPress={() => one !== method && kept.change({ method: one, title: undefined, message: undefined })}
          />
        ))}
      </RowCard>
      {commits && (
        <>
          <KeptNote kept={kept} />
          <TextBox
            testID="merge-title"
            label="Commit title"
            // It is read whole before it is merged.
            grows
            submitBehavior="blurAndSubmit"
            {...kept.box('title', (typed) => ({ title: typed.replaceAll('\n', ' ') }))}
            value={draft.title}
          />
          <TextBox
            testID="merge-message"
            label="Commit message"
            grows
            style={styles.message}
            {...kept.box('message')}
            value={draft.message}
          />
          {abilities.trailer !== '' && <Trailer text={abilities.trailer} />}
        </>
      )}
      {abilities.can_delete_branch && (
        <View style={styles.chip}>
          <Chip
            label={`Delete ${head_ref} after`}
            icon={deleteBranch ? 'check' : 'branch'}
            selected={deleteBranch}
            onPress={() => kept.change({ deleteBranch: !deleteBranch })}
          />
        </View>
      )}
      <Caption>
        {"Merged by Orvane on GitHub, for you. GitHub shows Orvane; the commit and Orvane's record say it was you."}
      </Caption>
      <ErrorNotice error={error} />
      <Key
        testID="merge-send"
        label={MERGE_BUTTONS[method]}
        kind="primary"
        icon="pullRequest"
        wide
        busy={sending}
        disabled={commits && draft.title.trim() === ''}
        onPress={() => onSend(send)}
      />
    </WritingSheet>
  );
}

/**
 * Stands outside the message box because the text is not part of `draft`: the person can read it
 * but not edit it.
 */
const Trailer = ({ text }: { text: string }) => (
  <Surface kind="flat" style={styles.trailer}>
    <Caption>Orvane adds</Caption>
    <Txt variant="monoSmall" tone="muted">
      {text}
    </Txt>
  </Surface>
);

/**
 * The message box grows from 68 to 160 and then scrolls, so a long message does not push the key
 * far down. `textAlignVertical` matters on Android, where a multiline field would otherwise centre
 * its text.
 */
const styles = StyleSheet.create({
  trailer: { gap: SPACE.xxs, padding: SPACE.md },
  message: { minHeight: 68, maxHeight: 160, textAlignVertical: 'top' },
  chip: { flexDirection: 'row' },
});
