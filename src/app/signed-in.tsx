export { SignedIn as default } from '@/account/sign-in/signed-in';
