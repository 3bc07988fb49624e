/*
 * Gives a function that resolves to whether a delete may go ahead, asking the person only where
 * more than one's own single event is at stake.
 */
import { useQuery } from '@tanstack/react-query';

import { useMyId } from '@/core/hub/people/use-my-id';
import { calendarsQuery } from '@/data/calendar/queries';
import type { CalendarEvent, EditScope } from '@/data/calendar/records';
import { confirm } from '@/ui/components/feedback/confirm';

/** Asks before a whole series goes, or what other people count on. */
export function useMayDelete() {
  const me = useMyId();
  const calendars = useQuery(calendarsQuery).data ?? [];
  return async ({ attendees, calendar_id }: CalendarEvent, scope?: EditScope): Promise<boolean> => {
    const series = scope === 'all';
    // Shared means that somebody else attends, or that the calendar is the company's or a
    // project's.
    const shared =
      attendees.some(({ user_id }) => user_id !== me) ||
      calendars.some(({ id, kind, project_key }) => id === calendar_id && (kind === 'company' || !!project_key));
    // Any scope but "all" counts as a single event here. For a shared series the title speaks of
    // the series and the message of the others.
    if (!series && !shared) return true;
    return confirm({
      title: series ? 'Delete the whole series?' : 'Delete this event?',
      message: shared ? 'Everybody else loses it, too.' : 'This cannot be undone.',
      action: 'Delete',
    });
  };
}
