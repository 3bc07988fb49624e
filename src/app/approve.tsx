export { ApproveScreen as default } from '@/account/approve/approve-screen';
