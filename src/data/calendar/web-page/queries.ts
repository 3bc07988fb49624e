// What else the hub tells of the calendar: the team's, who is off, feeds, and the days of linked work. No screen of the
// app reads it yet.
import { keepPreviousData, queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';

import { calendarKeys } from '../queries';
import type { DeadlineSource } from '../records';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /calendar/team': { query: { from: string; to: string } };
    'GET /time-off': { query: { waiting: true }; answer: { time_off: object[] } };
    'GET /calendar/feeds': { answer: { feeds: object[] } };
    'GET /calendar/off': { query: { day: string } };
    'GET /issues/{id}/due': { answer: { due?: unknown } };
    'GET /calendar/link-candidates': { query: { q: string }; answer: { candidates: object[] } };
    'GET /calendar/linked/{source}/{id}': { answer: { events: object[] } };
  }
}

export const calendarTeamQuery = (from: string, to: string) =>
  hubQuery(calendarKeys.team(from, to), () => api.GET('/calendar/team', { params: { query: { from, to } } }), {
    placeholderData: keepPreviousData,
  });

/** Time off that waits for an answer. */
export const waitingTimeOffQuery = hubListQuery(calendarKeys.waiting, 'time_off', () =>
  api.GET('/time-off', { params: { query: { waiting: true } } }),
);

export const calendarFeedsQuery = hubListQuery(calendarKeys.feeds, 'feeds', () => api.GET('/calendar/feeds'));

export const offTodayQuery = (day: string) =>
  hubQuery(calendarKeys.off(day), () => api.GET('/calendar/off', { params: { query: { day } } }), {
    staleTime: 300_000,
  });

export const issueDueQuery = (id: string) =>
  queryOptions({
    queryKey: calendarKeys.issueDue(id),
    queryFn: async () => (await unwrap(api.GET('/issues/{id}/due', pathOf(id)))).due ?? null,
  });

/** The issues and milestones that a deadline can be linked to. */
export const linkCandidatesQuery = (text: string) =>
  queryOptions({
    queryKey: calendarKeys.linkCandidates(text),
    queryFn: async () => {
      const query = { q: text.trim() };
      return (await unwrap(api.GET('/calendar/link-candidates', { params: { query } }))).candidates;
    },
    staleTime: 30_000,
    placeholderData: keepPreviousData,
  });

export const linkedEventsQuery = (source: DeadlineSource, id: string) =>
  hubListQuery(calendarKeys.linked(source, id), 'events', () =>
    api.GET('/calendar/linked/{source}/{id}', { params: { path: { source, id } } }),
  );
