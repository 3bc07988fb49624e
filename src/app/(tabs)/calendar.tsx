export { CalendarScreen as default } from '@/calendar/views/calendar-screen';
