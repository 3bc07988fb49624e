// Calendars, holidays, feeds and imports are looked after on the hub's web pages. No screen of the app does it yet.
import type { CallResult } from '@/core/hub/client/api';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';

import { calendarKeys } from '../queries';

/**
 * Merges these calls into the hub's own table of types and leaves nothing behind at run time. A
 * key is the method, a space and the path, and has to agree with the `api` calls below.
 */
declare module '@/core/hub/calls' {
  interface HubCalls {
    'PUT /calendars/{id}/view': { body: { hidden?: boolean; colour?: string } };
    'POST /calendars': { body: object };
    'POST /calendars/{id}/import': { body: { ics: string; time_zone: string } };
    'PATCH /calendar/settings': { body: object };
    'POST /calendar/holidays': { body: object };
    'DELETE /calendar/holidays/{id}': { answer: void };
    'POST /calendar/feeds': { body: { calendar_id: string } };
    'DELETE /calendar/feeds/{id}': { answer: void };
  }
}

/**
 * Gives every change below the same root key, so that whatever is cached under it goes stale,
 * whichever part was changed. It calls a hook itself, so the rules of hooks hold for its callers.
 */
const useManaged = <Answer, Call>(send: (call: Call) => Promise<CallResult<Answer>>) =>
  useManagedChange([calendarKeys.all], send);

/**
 * `id` goes into the path and the rest is the body: `{ id: 'c', hidden: true }` sends only `{
 * hidden: true }`, with no word of the colour.
 */
export const useSetCalendarView = () =>
  useManaged(({ id, ...body }: { id: string; hidden?: boolean; colour?: string }) =>
    api.PUT('/calendars/{id}/view', { ...pathOf(id), body }),
  );

export const useCreateCalendar = () => useManaged((body: object) => api.POST('/calendars', { body }));

/** `ics` is a calendar as iCalendar text. */
export const useImportCalendar = () =>
  useManaged(({ id, ics, zone }: { id: string; ics: string; zone: string }) =>
    api.POST('/calendars/{id}/import', { ...pathOf(id), body: { ics, time_zone: zone } }),
  );

/**
 * The path takes no id, so the body is all that is sent.
 */
export const useUpdateCalendarSettings = () => useManaged((body: object) => api.PATCH('/calendar/settings', { body }));

export const useAddHoliday = () => useManaged((body: object) => api.POST('/calendar/holidays', { body }));

export const useDeleteHoliday = () => useManaged((id: string) => api.DELETE('/calendar/holidays/{id}', pathOf(id)));

/**
 * Takes the bare id of a calendar, whereas deleting takes the id of the feed.
 */
export const useCreateFeed = () =>
  useManaged((calendar: string) => api.POST('/calendar/feeds', { body: { calendar_id: calendar } }));

export const useDeleteFeed = () => useManaged((id: string) => api.DELETE('/calendar/feeds/{id}', pathOf(id)));
