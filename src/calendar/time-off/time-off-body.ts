import type { TimeOffRequest } from '@/data/calendar/records';

export const TIME_OFF_KINDS = [
  { id: 'vacation', label: 'Vacation' },
  { id: 'sick', label: 'Sick' },
  { id: 'personal', label: 'Personal' },
  { id: 'other', label: 'Other' },
] as const;

export interface TimeOffForm {
  kind: TimeOffRequest['kind'];
  /** The first day off and the last. */
  from: string;
  to: string;
  note: string;
}

export const timeOffBody = ({ kind, from, to, note }: TimeOffForm) =>
  to < from
    ? { ok: false as const, problem: 'The last day is before the first.' }
    : { ok: true as const, body: { kind, start: from, end: to, note: note.trim() } };
