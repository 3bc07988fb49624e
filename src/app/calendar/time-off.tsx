import { TimeOffScreen } from '@/calendar/time-off/time-off-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function TimeOff() {
  const { day } = useRouteParams<never, 'day'>();
  return <TimeOffScreen day={day} />;
}
