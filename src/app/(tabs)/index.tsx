export { SessionsScreen as default } from '@/sessions/home/sessions-screen';
