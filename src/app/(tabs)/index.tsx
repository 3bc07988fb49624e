export { Sessions as default } from '@/sessions/home/sessions';
