/*
 * Finds the README in the top folder of a branch and shows it. It takes two reads in a row: the
 * folder's listing gives the name, and the name enables the read of the file. useReadme holds both
 * queries and ReadmePane draws their result, so the hook can live higher up and keep its state
 * while other panes are shown.
 */
import { useQuery } from '@tanstack/react-query';

import { findReadme, isMarkdown } from '@/data/ovgit/folders';
import { isEmptyCopy } from '@/data/repositories/browse';
import { repositoryFileQuery, repositoryTreeQuery } from '@/data/repositories/queries';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Surface } from '@/ui/components/pages/surface';
import { Txt } from '@/ui/components/text/txt';

import type { Copy } from './copy';
import { refreshPane } from './copy';
import { MarkdownFile } from './markdown-file';
import { UnshownFile } from './unshown-file';

/** The README is read as soon as any pane has listed the top folder. */
export function useReadme({ id, ref, ready }: Copy, shown: boolean) {
  // A query that is switched off still returns what the cache holds under its key. That is how a
  // listing fetched by the code pane reaches this hook while shown is false.
  const top = useQuery({ ...repositoryTreeQuery(id, ref, ''), enabled: ready && shown });
  const name = top.data && findReadme(top.data);
  // Depends on the name alone and not on shown. The '' merely fills the argument while the query
  // is off.
  const file = useQuery({ ...repositoryFileQuery(id, ref, name ?? ''), enabled: name !== undefined });
  return {
    name,
    file: file.data,
    none: top.data !== undefined && name === undefined,
    error: top.error ?? file.error,
    // refetch ignores enabled, so without the check on name it would request a file with no path.
    refetch: () => Promise.all([top.refetch(), name && file.refetch()]),
  };
}

interface ReadmePaneProps {
  copy: Copy;
  readme: ReturnType<typeof useReadme>;
}

export function ReadmePane({ copy, readme }: ReadmePaneProps) {
  return (
    <ScrollPage onRefresh={() => refreshPane(copy, readme.refetch)}>
      <ErrorNotice error={readme.error} />
      <Readme copy={copy} readme={readme} />
    </ScrollPage>
  );
}

/**
 * A file that was read wins over everything else, so a later failed refresh leaves the text in
 * place with the error above it. Then come the cases without a README, and last failure or
 * waiting.
 */
function Readme({ copy, readme: { name = '', file, none, error } }: ReadmePaneProps) {
  const { repository, ready } = copy;
  if (file) {
    if (file.binary || file.too_large || file.text === undefined) return <UnshownFile binary={file.binary} />;
    return (
      <Surface testID="readme" gap={0}>
        {isMarkdown(name) ? (
          <MarkdownFile id={copy.id} at={copy.ref} path={name} text={file.text} />
        ) : (
          <Txt variant="mono" selectable>
            {file.text}
          </Txt>
        )}
      </Surface>
    );
  }
  // An empty repository may have no ready copy, in which case the listing is not read and none
  // stays false. It is recognised from the repository itself, or the skeleton would stay.
  if (none || (!ready && repository && isEmptyCopy(repository))) {
    return <EmptyState icon="book" title="No README" body="This repository has no README at its top." />;
  }
  // Once the repository is known its copy_state decides, and copy.error counts only without it. On
  // failure nothing is drawn here, as the notices above already tell of it; the skeleton would
  // suggest that something is still coming.
  const failed = error ?? (repository ? repository.copy_state === 'failed' : copy.error);
  return failed ? null : <SkeletonRows rows={4} />;
}
