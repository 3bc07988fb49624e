import { given, go } from '@/shell/go';

export interface EventParams {
  /** Of a new one: "deadline", or anything else for an event. */
  kind?: string;
  day?: string;
  time?: string;
  /** The event to edit, and the start of the one of its series that was opened. */
  id?: string;
  occurrence?: string;
}

export const openEventForm = (params: EventParams) =>
  go.to({ pathname: '/calendar/event', params: given({ ...params }) });

export const openTimeOffForm = (day: string) => go.to({ pathname: '/calendar/time-off', params: { day } });
