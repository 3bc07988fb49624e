import { GitHubPullScreen } from '@/code/pulls/github/github-pull-screen';
import { OrvanePullScreen } from '@/code/pulls/orvane/orvane-pull-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function Pull() {
  const { id, kind, open } = useRouteParams<'id', 'kind' | 'open'>();
  if (kind !== 'github') return <OrvanePullScreen id={id} openMerge={open === 'merge'} />;
  return <GitHubPullScreen id={id} openSheet={open === 'merge' || open === 'review' ? open : undefined} />;
}
