export { Approve as default } from '@/account/approve/approve';
