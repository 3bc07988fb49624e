export { GettingStarted as default } from '@/account/getting-started/getting-started-screen';
