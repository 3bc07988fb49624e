import { EventScreen } from '@/calendar/event/event-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function Event() {
  const params = useRouteParams<never, 'kind' | 'day' | 'time' | 'id' | 'occurrence'>();
  return <EventScreen key={params.id} {...params} />;
}
