import { OvGitFileScreen } from '@/code/repositories/file-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function OvGitFile() {
  const { id = '', ref = '', path = '' } = useRouteParams<never, 'id' | 'ref' | 'path'>();
  return <OvGitFileScreen id={id} at={ref} path={path} />;
}
