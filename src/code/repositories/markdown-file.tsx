import { go } from '@/shell/go';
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
  const files = {
    canOpen: (file: string) => !file.endsWith('/'),
    open: (file: string) => go.to({ pathname: '/ovgit/file', params: { id, ref: at, path: file.slice(1) } }),
  };
  return (
    <FileLinksContext value={files}>
      <Markdown outside path={path} text={text} />
    </FileLinksContext>
  );
}
