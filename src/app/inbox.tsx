import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Inbox() {
  return <NotBuiltScreen title="Inbox" />;
}
