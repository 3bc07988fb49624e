import { useMyId } from '@/core/hub/people/use-my-id';
import type { CalendarEvent, EditScope } from '@/data/calendar/records';
import { confirm } from '@/ui/components/confirm';

/** Asks before a whole series goes, or what other people count on. */
export function useMayDelete() {
  const me = useMyId();
  return async ({ attendees }: CalendarEvent, scope?: EditScope): Promise<boolean> => {
    const series = scope === 'all';
    const shared = attendees.some(({ user_id }) => user_id !== me);
    if (!series && !shared) return true;
    return confirm({
      title: series ? 'Delete the whole series?' : 'Delete this event?',
      message: shared ? 'Everybody who was invited loses it, too.' : 'This cannot be undone.',
      action: 'Delete',
    });
  };
}
