/*
 * Adds the session report to HubCalls: its query is a report's ask without the project.
 */
import type { ReportAsk } from '../records';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /reports/sessions/{id}': { query: Omit<ReportAsk, 'project'>; answer: unknown };
  }
}
