import type { AgentAuthor } from '@/core/hub/people/records';

/** What somebody did to an issue. */
export interface IssueActivityEntry {
  id: string;
  kind: 'created' | 'updated';
  created_at: string;
  /** A member's id, or `PLATFORM` for the hub itself. */
  actor_id: string;
  /** The person whom the actor worked for. */
  on_behalf_of?: string;
  author_agent?: Pick<AgentAuthor, 'name'>;
  changes: IssueFieldChange[];
}

export interface IssueFieldChange {
  /** A field of the issue's record. */
  field: string;
  old: unknown;
  new: unknown;
}

export const PLATFORM = '00000000-0000-0000-0000-000000000000';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /issues/{id}/activity': { answer: { activity: IssueActivityEntry[] } };
  }
}
