/*
 * Turns a commit into the props of a list row and opens its page. The row shows a shortened sha,
 * but openCommit gets the full one; it is exported by itself so that rows of other kinds can lead
 * to a commit too.
 */
import { shortAgo } from '@/core/hub/time-words';
import type { CommitSummary } from '@/data/repositories/records';
import { shortSha } from '@/data/repositories/words';
import { go } from '@/shell/go';
import type { ListRowProps } from '@/ui/components/lists/list-row';

export const openCommit = (id: string, sha: string) => go.to({ pathname: '/ovgit/commit', params: { id, sha } });

export const commitRow = (repository: string, { sha, title, author_name, at }: CommitSummary): ListRowProps => ({
  testID: `commit-${shortSha(sha)}`,
  title,
  titleLines: 2,
  subtitle: `${author_name} · ${shortAgo(at)}`,
  value: shortSha(sha),
  chevron: true,
  onPress: () => openCommit(repository, sha),
});
