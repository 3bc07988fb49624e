import { OvGitCommitScreen } from '@/code/repositories/commit-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function OvGitCommit() {
  const { id = '', sha = '' } = useRouteParams<never, 'id' | 'sha'>();
  return <OvGitCommitScreen id={id} sha={sha} />;
}
