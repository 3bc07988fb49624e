export { SignedInScreen as default } from '@/account/sign-in/signed-in-screen';
