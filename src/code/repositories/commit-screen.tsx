/*
 * Shows one commit: its message on top and the changed files beneath. A single query feeds both,
 * with its patch parsed into files by the select function. While there is no data, DiffFiles gets
 * undefined files and QueryState stands in for the message.
 */
import { useQuery } from '@tanstack/react-query';

import { formatDateTime } from '@/core/hub/time-words';
import { commitQuery } from '@/data/ovgit/queries';
import type { CommitDetail } from '@/data/ovgit/records';
import { shortSha } from '@/data/repositories/words';
import { DiffFiles } from '@/ui/code/diff-files';
import { parseDiff } from '@/ui/code/parse-diff';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { Caption, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

// Outside the screen, so that an answer is parsed once.
const withFiles = (commit: CommitDetail) => ({ ...commit, files: parseDiff(commit.patch ?? '') });

export function OvGitCommitScreen({ id, sha }: { id: string; sha: string }) {
  const commit = useQuery({ ...commitQuery(id, sha), select: withFiles });
  return (
    <Screen>
      <ScreenHeader title={shortSha(sha)} subtitle="Commit" />
      <DiffFiles
        files={commit.data?.files}
        above={
          <QueryState query={commit} rows={4}>
            {(data) => <Message commit={data} />}
          </QueryState>
        }
      />
    </Screen>
  );
}

function Message({ commit: { title, message, author_name, at } }: { commit: CommitDetail }) {
  // The message is taken to begin with the title, which is cut off by length and not by
  // comparison. With the title "Fix login" and the message "Fix login\n\nTokens expired." the
  // first 9 characters go, and trim leaves "Tokens expired." A message that is just its title
  // leaves ''.
  const rest = message.slice(title.length).trim();
  return (
    <Surface testID="commit-message" gap={SPACE.sm}>
      <Txt variant="title" selectable>
        {title}
      </Txt>
      <Line variant="small" tone="muted" selectable text={rest} />
      <Caption>{`${author_name} · ${formatDateTime(at)}`}</Caption>
    </Surface>
  );
}
