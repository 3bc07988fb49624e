import { MailThreadScreen } from '@/mail/thread/mail-thread-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function MailThread() {
  const { id } = useRouteParams<'id'>();
  return <MailThreadScreen key={id} id={id} />;
}
