import { CalendarScreen } from '@/calendar/views/calendar-screen';

export default function Calendar() {
  return <CalendarScreen />;
}
