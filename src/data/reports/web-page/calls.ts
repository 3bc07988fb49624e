// What the reports on the web ask of the hub beyond the phone's screens.
import { queryOptions } from '@tanstack/react-query';

import { api, API_BASE_PATH, unwrap } from '@/core/hub/client/api';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { queryKeys } from '@/core/hub/query-keys';

import { reportKeys } from '../queries';
import type { ReportSearch } from '../ranges';
import { DEFAULT_REPORT_RANGE, reportRangeKey } from '../ranges';
import type { ReportAsk } from '../records';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /reports/sessions/{id}': { query: Omit<ReportAsk, 'project'>; answer: unknown };
  }
}

export const sessionReportQuery = (id: string, ask: ReportAsk) =>
  queryOptions({
    queryKey: reportKeys.session(id, ask),
    queryFn: () => {
      const { project: _, ...query } = ask;
      return unwrap(api.GET('/reports/sessions/{id}', { params: { path: { id }, query } }));
    },
  });

/** Where the hub has the report as a table, without the hub's own address. `by` says what its rows are. */
export function reportExportUrl({ from, to, bucket, tz, project }: ReportAsk, by: string, user?: string): string {
  const query = new URLSearchParams({ from, to, bucket, tz, by, ...(project && { project }), ...(user && { user }) });
  return `${API_BASE_PATH}/reports/export?${query}`;
}

export const useSetReportsAccess = () =>
  useManagedChange([queryKeys.members], ({ userId, allowed }: { userId: string; allowed: boolean }) =>
    api.PATCH('/members/{user_id}', { params: { path: { user_id: userId } }, body: { can_view_reports: allowed } }),
  );

const UUID = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i;

/** What the page's address asks for, where that differs from the defaults. */
export function parseReportSearch(search: Record<string, unknown>): ReportSearch {
  const { project } = search;
  const range = reportRangeKey(search.range);
  return {
    ...(range !== DEFAULT_REPORT_RANGE && { range }),
    ...(typeof project === 'string' && UUID.test(project) && { project }),
  };
}
