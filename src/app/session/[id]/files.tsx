import { FileView } from '@/sessions/panels/files/file-view-screen';
import { FileTree } from '@/sessions/panels/files/files-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function Files() {
  const { id, path, repo, line, find } = useRouteParams<'id', 'path' | 'repo' | 'line' | 'find'>();
  if (path) {
    return (
      <FileView key={id} id={id} path={path} repo={repo ?? ''} line={line ? Number(line) : undefined} find={find} />
    );
  }
  return <FileTree key={id} id={id} wantedRepo={repo} />;
}
