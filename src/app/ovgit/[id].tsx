import { OvGitRepositoryScreen } from '@/code/repositories/repository-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function OvGitRepository() {
  const { id } = useRouteParams<'id'>();
  return <OvGitRepositoryScreen id={id} />;
}
