export { Archived as default } from '@/sessions/home/archived';
