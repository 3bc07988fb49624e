/*
 * Lets the person write a pull request for a session's branch and open it in Orvane, or on GitHub
 * where that is offered. The uncommitted diff supplies the branch, a fallback base and the warning
 * about files left out. The fields live in a kept form, which the Orvane path sends; the GitHub
 * path runs its own mutation. Both end in closeFor, which closes the sheet before it opens the
 * result.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { latestFailure } from '@/core/hub/changes/latest-failure';
import { useOpenPullRequest } from '@/core/hub/threads/changes';
import { threadDiffQuery } from '@/core/hub/threads/queries';
import type { Thread } from '@/core/session/thread';
import { useOpenOrvanePull } from '@/data/pulls/orvane/changes';
import { pullRef } from '@/data/pulls/orvane/merge';
import { go } from '@/shell/go';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { showToast } from '@/ui/components/feedback/toasts';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { Icon } from '@/ui/components/marks/icon';
import { Surface } from '@/ui/components/pages/surface';
import type { Opened } from '@/ui/components/sheets/opened-anew';
import { openedAnew } from '@/ui/components/sheets/opened-anew';
import { WritingSheet } from '@/ui/components/sheets/sheet';
import { Aside, Txt } from '@/ui/components/text/txt';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { openAddress } from '@/ui/richtext/open-address';
import { ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { asAdvice } from './git-advice';
import { pullDraft, uncommittedNote } from './git-rows';

interface PullRequestSheetProps {
  open: boolean;
  onClose: () => void;
  thread: Thread;
  repo: string;
  projectKey?: string;
}

/**
 * Form is used above its declaration, which works because function declarations are hoisted.
 */
export const PullRequestSheet = openedAnew(Form);

function Form({ thread, repo, projectKey, ...sheet }: Opened<PullRequestSheetProps>) {
  // Undefined until read. Meanwhile the branch shows as an ellipsis, the warning is absent and the
  // Orvane key is disabled.
  const { data: diff, error: unread } = useQuery(threadDiffQuery(thread.id, 'uncommitted', repo));
  // Computed on each render, so the suggested base can change from empty to the diff's base once
  // that arrives.
  const drafted = pullDraft(thread.title, repo, thread.repos, diff?.remote.base);
  // The key holds both thread and repository, so two repositories of one session do not share a
  // draft.
  const kept = useKeptForm(`pull:${thread.id}:${repo}`, drafted, { words: ['title', 'body'] });
  const { form } = kept;
  const warning = uncommittedNote(diff?.files.length ?? 0);

  // A function rather than a value: closeFor asks it after the request has finished, when the
  // person may have gone elsewhere.
  const stillFocused = useStillFocused();
  /** Closes the sheet, and opens what was made if the person is still here. */
  function closeFor(openMade: () => void) {
    // Closing comes first and happens in either case. Only the navigation depends on focus, so a
    // late answer does not pull the person away from another screen.
    sheet.onClose();
    if (stillFocused()) openMade();
  }

  const inOrvane = useOpenOrvanePull(thread.id, repo);
  // useOnce gives the action together with its running flag, which drives the label and the busy
  // state of the key.
  const [openInOrvane, opening] = useOnce(() =>
    kept.send(
      () => inOrvane.mutateAsync(form),
      ({ id, number, head, base }, isOpen) => {
        // When `isOpen` is false nothing is closed or opened, and the toast alone tells of the new
        // pull.
        if (isOpen) closeFor(() => go.pull(id));
        showToast(`${pullRef(projectKey, number)} is open: ${head} into ${base}`, 'success');
      },
    ),
  );

  const onGitHub = useOpenPullRequest(thread.id, repo);
  // The mutation gets undefined: title, description and base from the form are not passed on this
  // path.
  const [openOnGitHub, pushing] = useOnce(() =>
    onGitHub.mutateAsync(undefined, { onSuccess: ({ url }) => closeFor(() => openAddress(url)) }),
  );

  // The Orvane key needs a title that is not just spaces and a known branch. An empty base is
  // allowed and is shown as "default branch". Each key is disabled while the other's request runs,
  // so the two cannot be started side by side. A failed request is shown in preference to a failed
  // read of the diff, and the GitHub key appears only when the diff's remote has `pull_request`
  // set.
  return (
    <WritingSheet {...sheet} testID="pull-sheet" title="Open pull request" subtitle={repo}>
      <Branches from={diff?.branch || '…'} into={form.base.trim() || 'default branch'} />
      {warning && <Notice tone="warning" message={warning} />}
      <KeptNote kept={kept} />
      <TextBox testID="pull-title" label="Title" maxLength={200} {...kept.box('title')} />
      <TextBox
        testID="pull-body"
        label="Description"
        placeholder="What it changes and how to check it (optional)"
        multiline
        {...kept.box('body')}
      />
      <TextBox
        testID="pull-base"
        label="Into"
        placeholder="origin's default branch"
        mono
        autoCapitalize="none"
        autoCorrect={false}
        {...kept.box('base')}
      />
      <Aside>
        {"It is kept in Orvane: the project sees it, reads its changes from this session's device, and you merge it " +
          'from there. The branch is pushed first when origin lacks some of it.'}
      </Aside>
      <ErrorNotice error={asAdvice(latestFailure(inOrvane, onGitHub) ?? unread)} />
      <Key
        testID="pull-open"
        icon="pullRequest"
        label={opening ? 'Pushing and opening…' : 'Open in Orvane'}
        kind="primary"
        wide
        busy={opening}
        disabled={!form.title.trim() || !diff?.branch || pushing}
        onPress={openInOrvane}
      />
      {diff?.remote.pull_request && (
        <Key
          testID="pull-github"
          icon="external"
          label={pushing ? 'Pushing…' : 'Open on GitHub instead'}
          kind="ghost"
          wide
          disabled={opening || pushing}
          onPress={openOnGitHub}
        />
      )}
    </WritingSheet>
  );
}

function Branches({ from, into }: { from: string; into: string }) {
  const { c } = useTheme();
  return (
    <Surface kind="inset" style={styles.branches}>
      <Txt variant="monoSmall" numberOfLines={1} style={styles.from}>
        {from}
      </Txt>
      <Icon name="arrowRight" size={ICON.sm} color={c['color-faint']} />
      <Txt variant="monoSmall" tone="muted" numberOfLines={1} style={styles.into}>
        {into}
      </Txt>
    </Surface>
  );
}

/**
 * Only `from` may shrink, while `into` keeps its width up to 45% of the row. A long source branch
 * is therefore cut before the target is.
 */
const styles = StyleSheet.create({
  branches: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, padding: SPACE.md },
  from: { flexShrink: 1 },
  into: { flexShrink: 0, maxWidth: '45%' },
});
