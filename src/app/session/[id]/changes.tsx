import { decodeSource } from '@/data/sessions/diff-source';
import { ChangesList } from '@/sessions/panels/changes/changes-screen';
import { FileDiff } from '@/sessions/panels/changes/file-diff-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function Changes() {
  const { id, source, file, repo = '' } = useRouteParams<'id', 'source' | 'file' | 'repo'>();
  if (file) return <FileDiff key={id} id={id} path={file} repo={repo} source={decodeSource(source)} />;
  return <ChangesList key={id} id={id} source={decodeSource(source)} />;
}
