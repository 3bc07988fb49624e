import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function MailComposeScreen() {
  return <NotBuiltScreen title="New mail" />;
}
