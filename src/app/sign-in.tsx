export { SignIn as default } from '@/account/sign-in/sign-in-screen';
