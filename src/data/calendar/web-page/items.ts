import type { CalendarItem } from '../items';

export const holidaysOf = (items: CalendarItem[]) =>
  new Set(items.filter(({ kind }) => kind === 'holiday').map(({ firstDay }) => firstDay));
