import { useQueryClient } from '@tanstack/react-query';

import { repositoryTreeQuery } from '@/data/repositories/queries';
import { go } from '@/shell/go';
import { baseNameOf, parentOf } from '@/ui/code/file-paths';
import { FileLinksContext } from '@/ui/richtext/file-links-context';
import { Markdown } from '@/ui/richtext/markdown';

interface MarkdownFileProps {
  /** The repository's id. */
  id: string;
  /** The name of a branch, or the id of a commit. */
  at: string;
  path: string;
  text: string;
}

/** A file in markdown, whose links to other files of the repository open these. */
export function MarkdownFile({ id, at, path, text }: MarkdownFileProps) {
  const client = useQueryClient();
  /** A folder has no page to open. Without a slash at its end it is known once the folder around it was listed. */
  function isFolder(file: string) {
    const around = client.getQueryData(repositoryTreeQuery(id, at, parentOf(file).slice(1)).queryKey);
    return file.endsWith('/') || around?.some(({ name, type }) => type === 'dir' && name === baseNameOf(file));
  }
  const files = {
    canOpen: (file: string) => !isFolder(file),
    open: (file: string) => go.to({ pathname: '/ovgit/file', params: { id, ref: at, path: file.slice(1) } }),
  };
  return (
    <FileLinksContext value={files}>
      <Markdown outside path={path} text={text} />
    </FileLinksContext>
  );
}
