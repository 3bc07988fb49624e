export { InboxScreen as default } from '@/work/inbox/inbox-screen';
