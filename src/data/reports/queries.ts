import { keepPreviousData } from '@tanstack/react-query';

import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';

import type { ReportAsk } from './records';

export const reportKeys = {
  all: ['reports'],
  overview: (ask: ReportAsk) => ['reports', 'overview', ask],
  person: (userId: string, ask: ReportAsk) => ['reports', 'person', userId, ask],
  session: (id: string, ask: ReportAsk) => ['reports', 'session', id, ask],
} as const;

// While another range loads, both queries go on showing the last one.

export const reportOverviewQuery = (ask: ReportAsk) =>
  hubQuery(reportKeys.overview(ask), () => api.GET('/reports', { params: { query: ask } }), {
    placeholderData: keepPreviousData,
  });

export const personReportQuery = (userId: string, ask: ReportAsk) =>
  hubQuery(
    reportKeys.person(userId, ask),
    () => api.GET('/reports/people/{user_id}', { params: { path: { user_id: userId }, query: ask } }),
    { placeholderData: keepPreviousData },
  );
