import { MailComposeScreen } from '@/mail/compose/mail-compose-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function MailCompose() {
  const { draft = '' } = useRouteParams<never, 'draft'>();
  return <MailComposeScreen key={draft} id={draft} />;
}
