import { dayRange } from '@/data/calendar/days';
import type { CalendarItem } from '@/data/calendar/items';
import { dotted } from '@/lib/dotted';
import { Sheet, WritingSheet } from '@/ui/components/sheets/sheet';
import { useKept } from '@/ui/hooks/use-kept';

import { linkedWork } from '../event/event-details';

import { itemLine } from './agenda-days';
import { DeadlineChoices } from './deadline-choices';
import { EventChoices } from './event-choices';
import { TimeOffChoices } from './time-off-choices';

export interface ItemSheetProps {
  /** Undefined while the sheet is closed. */
  item: CalendarItem | undefined;
  me: string | undefined;
  name: (userId: string) => string;
  onClose: () => void;
}

export function ItemSheet({ item: asked, me, name, onClose }: ItemSheetProps) {
  const { value: item, open, opening } = useKept(asked);
  if (!item) return null;
  const { event, deadline, timeOff } = item;
  // The answer to a request for time off can have a note, and so needs a sheet that one can write in.
  const ThisSheet = timeOff ? WritingSheet : Sheet;
  return (
    <ThisSheet
      key={opening}
      testID="calendar-sheet"
      open={open}
      onClose={onClose}
      title={item.title}
      titleLines={4}
      subtitle={dotted(dayRange(item.firstDay, item.lastDay), !timeOff && itemLine(item))}
    >
      {event && <EventChoices item={item} event={event} me={me} name={name} onClose={onClose} />}
      {deadline && <DeadlineChoices deadline={deadline} work={linkedWork(item)} onClose={onClose} />}
      {timeOff && <TimeOffChoices timeOff={timeOff} onClose={onClose} />}
    </ThisSheet>
  );
}
