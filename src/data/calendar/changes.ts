// Every change, also a refused one, reads the whole calendar again.
import type { CallResult } from '@/core/hub/client/api';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import type { Change } from '@/core/hub/use-change';
import { useChange } from '@/core/hub/use-change';

import { eventArrival, quickArrival, timeOffArrival } from './arrivals';
import { calendarKeys } from './queries';
import type {
  DeadlineSource,
  EventChange,
  EditScope,
  NewEvent,
  PlainWords,
  Rsvp,
  TimeOffDecision,
  TimeOffRequest,
} from './records';

export const useCalendarChange = <Answer, Call>(
  send: (call: Call) => Promise<CallResult<Answer>>,
  arrival?: Change<Answer, Call>['arrival'],
) => useChange({ send, arrival, refresh: [calendarKeys.all], evenAfterFailure: true });

/** Makes an event or a deadline. */
export const useCreateEvent = () =>
  useCalendarChange((body: NewEvent) => api.POST('/calendar/events', { body }), eventArrival);

export const useUpdateEvent = () =>
  useCalendarChange(({ id, body }: { id: string; body: EventChange }) =>
    api.PATCH('/calendar/events/{id}', { ...pathOf(id), body }),
  );

/** `scope` and `occurrence`, the start of the one to delete, are for a series. */
export const useDeleteEvent = () =>
  useCalendarChange(({ id, scope, occurrence }: { id: string; scope?: EditScope; occurrence?: string }) => {
    const query = { scope, occurrence_start: occurrence };
    return api.DELETE('/calendar/events/{id}', { params: { path: { id }, query } });
  });

export const useRespondEvent = () =>
  useCalendarChange(({ id, rsvp }: { id: string; rsvp: Rsvp }) =>
    api.PUT('/calendar/events/{id}/rsvp', { ...pathOf(id), body: { rsvp } }),
  );

/** Adds what plain words say: an event, or time off. */
export const useQuickAdd = () =>
  useCalendarChange(
    ({ text, zone, calendarId }: PlainWords) =>
      api.POST('/calendar/quick', { body: { text, time_zone: zone, calendar_id: calendarId } }),
    quickArrival,
  );

export const useMoveDeadline = () =>
  useChange({
    send: ({ source, id, day }: { source: DeadlineSource; id: string; day: string }) =>
      api.PUT('/calendar/deadlines/{source}/{id}', { params: { path: { source, id } }, body: { day } }),
    refresh: [calendarKeys.all, ['milestones']],
    evenAfterFailure: true,
  });

export const useRequestTimeOff = () =>
  useCalendarChange((body: TimeOffRequest) => api.POST('/time-off', { body }), timeOffArrival);

export const useDecideTimeOff = () =>
  useCalendarChange(({ id, ...body }: TimeOffDecision & { id: string }) =>
    api.POST('/time-off/{id}/decision', { ...pathOf(id), body }),
  );
