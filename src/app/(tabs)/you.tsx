export { YouScreen as default } from '@/account/you/you-screen';
