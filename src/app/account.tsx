export { AccountScreen as default } from '@/account/profile/account-screen';
