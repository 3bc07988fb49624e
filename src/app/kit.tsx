import { KitScreen } from '@/account/kit/kit-screen';
import { RealTexts } from '@/account/kit/real-texts';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function Kit() {
  const { page } = useRouteParams<never, 'page'>();
  return page === 'texts' ? <RealTexts /> : <KitScreen />;
}
