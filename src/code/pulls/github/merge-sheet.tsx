import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useActOnPull } from '@/data/pulls/github/changes';
import {
  allowedMethods,
  MERGE_BUTTONS,
  MERGE_METHOD_HINTS,
  MERGE_METHOD_LABELS,
  mergeDraft,
  mergeRequest,
} from '@/data/pulls/github/merge';
import type { MergeBody, MergeMethod } from '@/data/pulls/github/records';
import { checksText, conflicts, reviewsText } from '@/data/pulls/github/words';
import { Chip } from '@/ui/components/chip';
import { ErrorNotice } from '@/ui/components/errors';
import { Key } from '@/ui/components/key';
import { ListRow } from '@/ui/components/list-row';
import { Notice } from '@/ui/components/notice';
import { Rows } from '@/ui/components/rows';
import { WritingSheet } from '@/ui/components/sheet';
import { Surface } from '@/ui/components/surface';
import { TextBox } from '@/ui/components/text-box';
import { showToast } from '@/ui/components/toasts';
import { Txt } from '@/ui/components/txt';
import { useKept } from '@/ui/hooks/use-kept';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

import type { PullSheetProps } from './sheet-props';

export function MergeSheet(sheet: PullSheetProps) {
  const { opening } = useKept(sheet.open || null);
  const { mutateAsync, error } = useActOnPull(sheet.item.pull_request.id);
  const [merge, merging] = useOnce(async (body: MergeBody) => {
    await mutateAsync(body);
    showToast('Merged', 'success');
    sheet.onClose();
  });
  return <MergeForm key={opening} {...sheet} error={error} merging={merging} onMerge={merge} />;
}

interface MergeFormProps extends PullSheetProps {
  error: Error | null;
  merging: boolean;
  onMerge: (body: MergeBody) => void;
}

/** Lives as long as one opening: what the hub says meanwhile takes nothing away that was typed. */
function MergeForm({ open, onClose, item, abilities, error, merging, onMerge }: MergeFormProps) {
  const { number, head_ref, base_ref } = item.pull_request;
  // The hub gets the commit that stood when the sheet opened, and refuses when somebody has pushed since.
  const [seen] = useState(item);
  const methods = allowedMethods(abilities);
  const [method, setMethod] = useState(methods[0] ?? 'merge');
  const [draft, setDraft] = useState(mergeDraft(abilities, method));
  const [deleteBranch, setDeleteBranch] = useState(abilities.delete_branch);
  const commits = method !== 'rebase';

  function choose(chosen: MergeMethod) {
    if (chosen === method) return;
    setMethod(chosen);
    setDraft(mergeDraft(abilities, chosen));
  }

  return (
    <WritingSheet
      testID="merge-sheet"
      maxShare={0.94}
      open={open}
      onClose={onClose}
      title="Merge pull request"
      subtitle={`#${number} · ${head_ref} → ${base_ref}`}
    >
      <Txt variant="small" tone="muted">{`${checksText(item.checks)} · ${reviewsText(item.reviews)}`}</Txt>
      {conflicts(item) && (
        <Notice message={`It conflicts with ${base_ref}. Update the branch or settle the conflicts first.`} />
      )}
      <Surface kind="flat">
        <Rows inset={SPACE.lg}>
          {methods.map((one) => (
            <ListRow
              key={one}
              testID={`method-${one}`}
              title={MERGE_METHOD_LABELS[one]}
              subtitle={MERGE_METHOD_HINTS[one]}
              subtitleLines={4}
              selected={one === method}
              onPress={() => choose(one)}
            />
          ))}
        </Rows>
      </Surface>
      {commits && (
        <>
          <TextBox
            testID="merge-title"
            label="Commit title"
            value={draft.title}
            onChangeText={(title) => setDraft({ ...draft, title })}
          />
          <TextBox
            testID="merge-message"
            label="Commit message"
            grows
            style={styles.message}
            value={draft.message}
            onChangeText={(message) => setDraft({ ...draft, message })}
          />
          {abilities.trailer !== '' && <Trailer text={abilities.trailer} />}
        </>
      )}
      {abilities.can_delete_branch && (
        <View style={styles.chip}>
          <Chip
            testID="merge-delete-branch"
            label={`Delete ${head_ref} after`}
            icon={deleteBranch ? 'check' : 'branch'}
            selected={deleteBranch}
            onPress={() => setDeleteBranch(!deleteBranch)}
          />
        </View>
      )}
      <Txt variant="caption" tone="faint">
        {"Merged by Orvane on GitHub, for you. GitHub shows Orvane; the commit and Orvane's record say it was you."}
      </Txt>
      <ErrorNotice error={error} />
      <Key
        testID="merge-send"
        label={MERGE_BUTTONS[method]}
        kind="primary"
        icon="pullRequest"
        wide
        busy={merging}
        disabled={commits && draft.title.trim() === ''}
        onPress={() => onMerge(mergeRequest(seen, abilities, method, draft, deleteBranch))}
      />
    </WritingSheet>
  );
}

const Trailer = ({ text }: { text: string }) => (
  <Surface kind="flat" style={styles.trailer}>
    <Txt variant="caption" tone="faint">
      Orvane adds
    </Txt>
    <Txt variant="monoSmall" tone="muted">
      {text}
    </Txt>
  </Surface>
);

const styles = StyleSheet.create({
  trailer: { gap: SPACE.xxs, padding: SPACE.md },
  message: { minHeight: 68, maxHeight: 160, textAlignVertical: 'top' },
  chip: { flexDirection: 'row' },
});
