/*
 * Commits the uncommitted changes of one repository, and pushes them if asked. When no message is
 * waiting, one is drafted as the sheet opens, and the person can edit it or have it written again.
 * "Commit" sends the message and closes the sheet; "Commit and push" keeps it open until the push
 * has succeeded. The finished commit is remembered in `made`, so that a failed push can be tried
 * again without a second commit. Failures of the commit and the push share one notice, and a
 * failed draft has its own.
 */
import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { latestFailure } from '@/core/hub/changes/latest-failure';
import { useCommitThread, usePushThread } from '@/core/hub/threads/changes';
import { threadDiffQuery } from '@/core/hub/threads/queries';
import { shortSha } from '@/data/repositories/words';
import { useWriteCommitMessage } from '@/data/sessions/changes';
import { StatusMark } from '@/ui/code/status-mark';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { QueryState } from '@/ui/components/feedback/query-states';
import { showToast } from '@/ui/components/feedback/toasts';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { Wrap } from '@/ui/components/pages/wrap';
import type { Opened } from '@/ui/components/sheets/opened-anew';
import { openedAnew } from '@/ui/components/sheets/opened-anew';
import { WritingSheet } from '@/ui/components/sheets/sheet';
import { Aside, Caption, Txt } from '@/ui/components/text/txt';
import { useKept } from '@/ui/hooks/use-kept';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

import { asAdvice, withAdvice } from './git-advice';
import { readyMessage } from './git-rows';

/**
 * With six changed files, four are listed and then "and 2 more".
 */
const MOST_FILES = 4;

interface CommitSheetProps {
  open: boolean;
  onClose: () => void;
  threadId: string;
  repo: string;
  /** The message when none could be drafted. */
  fallback: string;
}

/**
 * `Form` can be used above its body because function declarations are hoisted. As a `const` it
 * would throw here when the module loads.
 */
export const CommitSheet = openedAnew(Form);

/** While they are `leaving` with a commit, or the sheet slides away after it, they stay on show. */
function UncommittedFiles({ threadId, repo, leaving }: { threadId: string; repo: string; leaving: boolean }) {
  const diff = useQuery({ ...threadDiffQuery(threadId, 'uncommitted', repo), select: ({ files }) => files });
  // While leaving, null is passed in place of the data, so a diff that is read again after the
  // commit does not replace the list with "Nothing to commit."
  const { value } = useKept(leaving ? null : diff.data);
  return (
    <QueryState
      query={{ ...withAdvice(diff), data: value ?? undefined }}
      loading={<Aside>Reading the changes…</Aside>}
      empty={<Aside>Nothing to commit.</Aside>}
    >
      {(files) => (
        <View style={styles.files}>
          {files.slice(0, MOST_FILES).map(({ path, status }) => (
            <View key={path} style={styles.row}>
              <StatusMark status={status} size={18} />
              <Txt variant="monoSmall" tone="muted" numberOfLines={1} ellipsizeMode="head" style={styles.rest}>
                {path}
              </Txt>
            </View>
          ))}
          {files.length > MOST_FILES && <Aside>{`and ${files.length - MOST_FILES} more`}</Aside>}
        </View>
      )}
    </QueryState>
  );
}

function Form({ threadId, repo, fallback, ...sheet }: Opened<CommitSheetProps>) {
  // The last draft that succeeded. It stays when a later one fails, so the fallback is used just
  // when there has been no draft at all.
  const [drafted, setDrafted] = useState<string>();
  const { mutate: writeDraft, ...draft } = useWriteCommitMessage(threadId, repo);
  // What the box holds before anything is typed: the draft, or the fallback once drafting has
  // failed, or nothing while it is under way.
  const blank = { text: drafted ?? (draft.isError ? fallback : '') };
  // Keyed by session and repository, so that a message begun for one repository does not turn up
  // in another.
  const kept = useKeptForm(`commit:${threadId}:${repo}`, blank, { words: ['text'] });
  const { text } = kept.form;
  // Settled on the first draw and not changed after. A kept message is thus not drafted over, and
  // emptying the box by hand does not ask for a new draft.
  const [wanted] = useState(text === '');
  useEffect(() => {
    if (wanted) writeDraft(undefined, { onSuccess: setDrafted });
  }, [wanted, writeDraft]);
  const writeAgain = () =>
    writeDraft(undefined, {
      // The kept words are dropped only once the new draft is here, so a failure leaves the
      // person's text alone. The draft has to be set as well, because the form starts afresh from
      // `blank`.
      onSuccess(again) {
        setDrafted(again);
        kept.startAfresh();
      },
    });
  // Falsy while the text cannot be sent, which disables the keys that would commit. That is what
  // allows `message!` below.
  const message = readyMessage(text);

  // Two mutations, so each key can show its own progress and `latestFailure` can choose between
  // their errors.
  const commit = useCommitThread(threadId, repo);
  const push = usePushThread(threadId, repo);
  /** When its push fails, the commit is there all the same, and only the push is left to do. */
  const [made, setMade] = useState<{ sha: string; branch: string }>();
  const tell = (sha: string, where: string) => showToast(`Committed ${shortSha(sha)} ${where}`, 'success');
  // The push goes on even if the person closes the sheet meanwhile.
  const [send, busy] = useOnce(async (andPush: boolean) => {
    const commitNow = () => commit.mutateAsync(message!);
    // Runs when the commit is made, before any push. Remembering it first matters: if the push
    // then fails, "Push" takes the place of "Commit and push", and "Commit" stays disabled. When a
    // push follows, closing and the toast are left to it, so that success is not told twice.
    function then(commit: { sha: string; branch: string }, isOpen: boolean) {
      setMade(commit);
      if (andPush) return;
      if (isOpen) sheet.onClose();
      tell(commit.sha, `on ${commit.branch}`);
    }
    // With a commit already made this goes straight to the push, and neither the message nor the
    // kept form is sent again.
    const { sha } = made ?? (await kept.send(commitNow, then));
    // A failed push rejects here, so the sheet is not closed and no toast claims success. The
    // branch named in the toast is the one the push answered with.
    if (andPush) tell(sha, `and pushed ${(await push.mutateAsync(undefined, { onSuccess: sheet.onClose })).branch}`);
  });

  return (
    <WritingSheet {...sheet} testID="commit-sheet" title="Commit" subtitle={repo}>
      <UncommittedFiles threadId={threadId} repo={repo} leaving={busy || !sheet.open} />
      <KeptNote kept={kept} />
      <TextBox
        testID="commit-message"
        accessibilityLabel="Commit message"
        placeholder={draft.isPending ? 'Writing a message from the changes…' : 'What changed, and why'}
        multiline
        {...kept.box('text')}
      />
      {draft.error && <Notice tone="warning" message={`No message could be drafted: ${draft.error.message}`} />}
      <View style={styles.row}>
        <Caption style={styles.rest}>
          {draft.isSuccess && "Drafted by Claude Haiku from the changes, in this repository's style. Change anything."}
        </Caption>
        <Key
          testID="commit-write-again"
          label={draft.isPending ? 'Writing…' : 'Write it again'}
          kind="ghost"
          size="sm"
          disabled={draft.isPending || busy}
          onPress={writeAgain}
        />
      </View>
      <ErrorNotice error={asAdvice(latestFailure(commit, push))} />
      {made && !busy && <Aside>{`Committed ${shortSha(made.sha)}, not pushed yet.`}</Aside>}
      <Wrap>
        <View style={styles.key}>
          <Key
            testID="commit-and-push"
            label={push.isPending ? 'Pushing…' : made ? 'Push' : 'Commit and push'}
            disabled={busy || !(made || message)}
            onPress={() => send(true)}
          />
        </View>
        <View style={styles.key}>
          <Key
            testID="commit-send"
            label={commit.isPending ? 'Committing…' : 'Commit'}
            kind="primary"
            busy={commit.isPending}
            disabled={busy || !message || !!made}
            onPress={() => send(false)}
          />
        </View>
      </Wrap>
    </WritingSheet>
  );
}

/**
 * `row` serves both the file lines and the line with "Write it again"; `rest` takes the width left
 * over in either.
 */
const styles = StyleSheet.create({
  files: { gap: SPACE.xs, paddingBottom: SPACE.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  rest: { flex: 1 },
  key: { flexGrow: 1 },
});
