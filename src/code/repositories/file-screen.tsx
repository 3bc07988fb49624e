/*
 * Shows one file of a repository as it stands at a branch or commit. The query's answer goes to
 * FileText, which picks the view: a notice for what cannot be shown, rendered markdown, or lines
 * of code.
 */
import { useQuery } from '@tanstack/react-query';

import { isMarkdown } from '@/data/ovgit/folders';
import { repositoryFileQuery } from '@/data/repositories/queries';
import type { RepositoryFile } from '@/data/repositories/records';
import { CodeLines } from '@/ui/code/code-lines-view';
import { baseNameOf } from '@/ui/code/file-paths';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';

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
  return (
    <Screen>
      <ScreenHeader title={baseNameOf(path)} subtitle={`${at} · ${path}`} divider />
      <QueryState flush query={useQuery(repositoryFileQuery(id, at, path))} rows={8}>
        {(file) => <FileText file={file} place={place} />}
      </QueryState>
    </Screen>
  );
}

/**
 * The order of the checks matters: text may be undefined, and both views below need a string.
 */
function FileText({ file, place }: { file: RepositoryFile; place: OvGitFileScreenProps }) {
  const { text, binary, too_large } = file;
  // The test is for undefined and not for falsy text, so an empty file, whose text is '', is still
  // shown as a file.
  if (binary || too_large || text === undefined) return <UnshownFile binary={binary} />;
  // The path decides what is markdown, not the content. CodeLines stands by itself, while markdown
  // is wrapped in a ScrollPage.
  if (!isMarkdown(place.path)) return <CodeLines text={text} />;
  return (
    <ScrollPage>
      <MarkdownFile {...place} text={text} />
    </ScrollPage>
  );
}
