export { ArchivedScreen as default } from '@/sessions/home/archived-screen';
