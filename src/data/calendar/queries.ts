import { keepPreviousData } from '@tanstack/react-query';

import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';

import type { DeadlineSource } from './records';

const PREVIEW_FRESH_MS = 30_000;

export const calendarKeys = {
  all: ['calendar'],
  calendars: ['calendar', 'calendars'],
  event: (id: string) => ['calendar', 'event', id],
  ranges: ['calendar', 'range'],
  range: (from: string, to: string) => ['calendar', 'range', from, to],
  team: (from: string, to: string) => ['calendar', 'team', from, to],
  preview: (text: string, zone: string) => ['calendar', 'preview', text, zone],
  waiting: ['calendar', 'time-off', 'waiting'],
  settings: ['calendar', 'settings'],
  feeds: ['calendar', 'feeds'],
  off: (day: string) => ['calendar', 'off', day],
  issueDue: (issue: string) => ['calendar', 'issue-due', issue],
  linkCandidates: (text: string) => ['calendar', 'link-candidates', text.trim()],
  linked: (source: DeadlineSource, id: string) => ['calendar', 'linked', source, id],
} as const;

/** All that lies between two moments. The old range stays on show while a new one loads. */
export const calendarRangeQuery = (from: string, to: string) =>
  hubQuery(calendarKeys.range(from, to), () => api.GET('/calendar', { params: { query: { from, to } } }), {
    placeholderData: keepPreviousData,
  });

export const calendarsQuery = hubListQuery(calendarKeys.calendars, 'calendars', () => api.GET('/calendars'));

export const calendarEventQuery = (id: string) =>
  hubQuery(calendarKeys.event(id), () => api.GET('/calendar/events/{id}', pathOf(id)));

/** How the hub would read these words if they were added. */
export const quickPreviewQuery = (text: string, time_zone: string) =>
  hubQuery(
    calendarKeys.preview(text, time_zone),
    () => api.POST('/calendar/quick', { body: { text, time_zone, preview: true } }),
    {
      enabled: text.trim().length > 1,
      staleTime: PREVIEW_FRESH_MS,
      placeholderData: keepPreviousData,
    },
  );

export const calendarSettingsQuery = hubQuery(calendarKeys.settings, () => api.GET('/calendar/settings'));
