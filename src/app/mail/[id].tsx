import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function MailThreadScreen() {
  return <NotBuiltScreen title="Mail" />;
}
