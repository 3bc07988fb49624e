import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function MailHome() {
  return <NotBuiltScreen title="Mail" />;
}
