import { useQuery } from '@tanstack/react-query';

import { isMarkdown } from '@/data/ovgit/folders';
import { repositoryFileQuery } from '@/data/repositories/queries';
import type { RepositoryFile } from '@/data/repositories/records';
import { CodeLines } from '@/ui/code/code-lines-view';
import { baseNameOf } from '@/ui/code/file-paths';
import { InsetError } from '@/ui/components/errors';
import { Screen } from '@/ui/components/screen';
import { ScreenHeader } from '@/ui/components/screen-header';
import { ScrollPage } from '@/ui/components/scroll-page';
import { SkeletonRows } from '@/ui/components/skeleton';

import { MarkdownFile } from './markdown-file';
import { UnshownFile } from './unshown-file';

interface OvGitFileScreenProps {
  id: string;
  /** The name of a branch, or the id of a commit. */
  at: string;
  path: string;
}

export function OvGitFileScreen(place: OvGitFileScreenProps) {
  const { id, at, path } = place;
  const { data: file, error } = useQuery(repositoryFileQuery(id, at, path));
  return (
    <Screen>
      <ScreenHeader title={baseNameOf(path)} subtitle={`${at} · ${path}`} divider />
      <InsetError error={error} />
      {file ? <FileText file={file} place={place} /> : !error && <SkeletonRows rows={8} />}
    </Screen>
  );
}

function FileText({ file, place }: { file: RepositoryFile; place: OvGitFileScreenProps }) {
  const { text, binary, too_large } = file;
  if (binary || too_large || text === undefined) return <UnshownFile binary={binary} />;
  if (!isMarkdown(place.path)) return <CodeLines text={text} />;
  return (
    <ScrollPage>
      <MarkdownFile {...place} text={text} />
    </ScrollPage>
  );
}
