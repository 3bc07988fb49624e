// Calendars, holidays, feeds and imports are looked after on the hub's web pages. No screen of the app does it yet.
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

import { useCalendarChange } from '../changes';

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

export const useSetCalendarView = () =>
  useCalendarChange({
    send: ({ id, ...body }: { id: string; hidden?: boolean; colour?: string }) =>
      api.PUT('/calendars/{id}/view', { ...pathOf(id), body }),
  });

export const useCreateCalendar = () =>
  useCalendarChange({ send: (body: object) => api.POST('/calendars', { body }), arrival: 'No screen does it yet.' });

/** `ics` is a calendar as iCalendar text. */
export const useImportCalendar = () =>
  useCalendarChange({
    send: ({ id, ics, zone }: { id: string; ics: string; zone: string }) =>
      api.POST('/calendars/{id}/import', { ...pathOf(id), body: { ics, time_zone: zone } }),
    arrival: 'No screen does it yet.',
  });

export const useUpdateCalendarSettings = () =>
  useCalendarChange({ send: (body: object) => api.PATCH('/calendar/settings', { body }) });

export const useAddHoliday = () =>
  useCalendarChange({
    send: (body: object) => api.POST('/calendar/holidays', { body }),
    arrival: 'No screen does it yet.',
  });

export const useDeleteHoliday = () =>
  useCalendarChange({ send: (id: string) => api.DELETE('/calendar/holidays/{id}', pathOf(id)) });

export const useCreateFeed = () =>
  useCalendarChange({
    send: (calendar: string) => api.POST('/calendar/feeds', { body: { calendar_id: calendar } }),
    arrival: 'No screen does it yet.',
  });

export const useDeleteFeed = () =>
  useCalendarChange({ send: (id: string) => api.DELETE('/calendar/feeds/{id}', pathOf(id)) });
