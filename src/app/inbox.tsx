import { InboxScreen } from '@/work/inbox/inbox-screen';

export default function Inbox() {
  return <InboxScreen />;
}
