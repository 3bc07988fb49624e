import type { CompanyPull, PullAction } from '../records';

/** An account on GitHub into which the company has let the hub's app. */
export interface GitHubInstallation {
  known: boolean;
  /** The app may do there what the hub needs. */
  ready: boolean;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'POST /threads/{id}/pull-requests': { body: object; answer: { pull_requests: CompanyPull[] } };
    'PATCH /threads/{id}/pull-requests/{pull_id}': { body: { watching: boolean }; answer: unknown };
    'DELETE /threads/{id}/pull-requests/{pull_id}': { answer: void };
    'GET /pull-requests/{id}/stack': { answer: unknown };
    'GET /pull-request-actions': { answer: { actions: PullAction[] } };
    'GET /github/permissions': { query: { check?: true }; answer: { installations: GitHubInstallation[] } };
    'GET /projects/{id}/pull-rules': { answer: unknown };
    'PUT /projects/{id}/pull-rules': { body: object; answer: unknown };
  }
}
