// Every change, also a refused one, reads the whole calendar again. A form covers it, and closes without waiting for that.
import type { Change } from '@/core/hub/changes/use-change';
import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { SENT_ONCE } from '@/core/hub/client/hub-client';
import { pathOf } from '@/core/hub/client/path-of';

import { decisionArrival, eventArrival, partArrival, quickArrival, timeOffArrival } from './arrivals';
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

const useCalendarChange = <Answer, Call>(change: Change<Answer, Call>) =>
  useChange({ ...change, refresh: [calendarKeys.all] });

/** Makes an event or a deadline. */
export const useCreateEvent = () =>
  useCalendarChange({
    send: (body: NewEvent) => api.POST('/calendar/events', { body }),
    arrival: eventArrival,
    wait: false,
  });

export const useUpdateEvent = ({ wait = true } = {}) =>
  useCalendarChange({
    wait,
    run({ id, body }: { id: string; body: EventChange }, client, once): Promise<unknown> {
      const call = { ...pathOf(id), body };
      const { occurrence_start: part } = body;
      if (part === undefined) return unwrap(api.PATCH('/calendar/events/{id}', call));
      // What leaves its series becomes an event of its own.
      return once(partArrival(client, id, part), body, () =>
        unwrap(api.PATCH('/calendar/events/{id}', { ...call, ...SENT_ONCE })),
      );
    },
  });

/** `scope` and `occurrence`, the start of the one to delete, are for a series. */
export const useDeleteEvent = () =>
  useCalendarChange({
    send: ({ id, scope, occurrence }: { id: string; scope?: EditScope; occurrence?: string }) => {
      const query = { scope, occurrence_start: occurrence };
      return api.DELETE('/calendar/events/{id}', { params: { path: { id }, query } });
    },
  });

export const useRespondEvent = () =>
  useCalendarChange({
    send: ({ id, rsvp }: { id: string; rsvp: Rsvp }) =>
      api.PUT('/calendar/events/{id}/rsvp', { ...pathOf(id), body: { rsvp } }),
  });

/** Adds what plain words say: an event, or time off. */
export const useQuickAdd = () =>
  useCalendarChange({
    send: ({ text, zone, calendarId }: PlainWords) =>
      api.POST('/calendar/quick', { body: { text, time_zone: zone, calendar_id: calendarId } }),
    arrival: quickArrival,
  });

export const useMoveDeadline = () =>
  useChange({
    send: ({ source, id, day }: { source: DeadlineSource; id: string; day: string }) =>
      api.PUT('/calendar/deadlines/{source}/{id}', { params: { path: { source, id } }, body: { day } }),
    refresh: [calendarKeys.all, ['milestones']],
  });

export const useRequestTimeOff = () =>
  useCalendarChange({
    send: (body: TimeOffRequest) => api.POST('/time-off', { body }),
    arrival: timeOffArrival,
    wait: false,
  });

export const useDecideTimeOff = () =>
  useCalendarChange({
    send: ({ id, ...body }: TimeOffDecision & { id: string }) =>
      api.POST('/time-off/{id}/decision', { ...pathOf(id), body }),
    arrival: decisionArrival,
  });
