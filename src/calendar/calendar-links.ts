import { given, go } from '@/shell/go';

export interface EventParams {
  /** What a new entry is: "deadline", or anything else for an event. */
  kind?: string;
  day?: string;
  time?: string;
  /** The event to edit, and, in a series, the start of the one that was opened. */
  id?: string;
  occurrence?: string;
}

export const openEventForm = (params: EventParams) =>
  go.to({ pathname: '/calendar/event', params: given({ ...params }) });

export const openTimeOffForm = (day?: string) => go.to({ pathname: '/calendar/time-off', params: given({ day }) });
