import { MailScreen } from '@/mail/home/mail-screen';

export default function MailHome() {
  return <MailScreen />;
}
