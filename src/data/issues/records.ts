// The issues of a project with their milestones, labels and comments. Times are ISO texts, days "YYYY-MM-DD".
import type { AgentAuthor, ByAgent } from '@/core/hub/people/records';
import type { Attachment } from '@/core/session/attachment';

export type IssueState = 'todo' | 'in_progress' | 'in_review' | 'done' | 'cancelled';
export type IssuePriority = 'urgent' | 'high' | 'medium' | 'low' | 'none';

export interface IssueRecord extends ByAgent {
  id: string;
  /** The project's key and the issue's number: "PAY-12". */
  ref: string;
  project_id: string;
  title: string;
  /** Markdown; may be empty. */
  description: string;
  state: IssueState;
  priority: IssuePriority;
  assignee_id?: string;
  label_ids: string[];
  milestone_id?: string;
  repository_ids: string[];
  /** Its place in the order "manual", the lowest first. */
  rank: number;
  /** A copy of an issue elsewhere, which can be changed only there. */
  read_only: boolean;
  /** Missing for an issue that was copied from elsewhere. */
  created_by?: string;
  created_at: string;
  updated_at: string;
  tracker?: { kind: 'linear' | 'jira'; url: string; author: string };
  github?: { number: number; url: string; state: string; labels: string[]; author_login: string };
}

export interface IssueFilter {
  states?: IssueState[];
  priorities?: IssuePriority[];
  sort?: 'newest' | 'priority' | 'updated' | 'manual';
  assignee_id?: string;
  milestone_id?: string;
  label_id?: string;
  repository_id?: string;
  by_agent_id?: string;
  q?: string;
}

/** The filter as it stands in the address. A list repeats its name. */
export interface IssueQuery extends Omit<IssueFilter, 'states' | 'priorities'> {
  state?: IssueState[];
  priority?: IssuePriority[];
}

export type NewIssue = Pick<IssueRecord, 'title'> &
  Partial<Pick<IssueRecord, 'description' | 'priority' | 'assignee_id' | 'milestone_id' | 'label_ids'>>;

export interface IssueChange extends Partial<Pick<IssueRecord, 'title' | 'description' | 'state' | 'priority'>> {
  /** null: nobody. */
  assignee_id?: string | null;
  /** The whole new list. */
  label_ids?: string[];
  milestone_id?: string | null;
  /** The issues between which it goes in the order "manual". */
  position?: { after_id?: string; before_id?: string };
}

/** A change as a person makes it. A label is set among those that the issue has by then, and the others stay. */
export interface IssueEdit extends IssueChange {
  label?: { id: string; on: boolean };
}

export interface MilestoneRecord {
  id: string;
  name: string;
  description: string;
  target_date?: string | null;
  state: 'open' | 'closed';
  /** Counts of its issues. */
  progress: { done: number; total: number };
}

export interface NewMilestone {
  name: string;
  description?: string;
  target_date?: string;
}

export type MilestoneChange = Partial<Pick<MilestoneRecord, 'name' | 'description' | 'target_date' | 'state'>>;

export interface Label extends LabelFields {
  id: string;
}

export interface LabelFields {
  name: string;
  /** The colour is drawn exactly as it is. */
  color: string;
}

export interface Comment extends ByAgent {
  id: string;
  /** Missing for a comment copied from GitHub, which has the login instead. */
  author_id?: string;
  author_login?: string;
  created_at: string;
  /** Markdown. */
  body: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /projects/{id}/issues': { query: IssueQuery; answer: { issues: IssueRecord[] } };
    'POST /projects/{id}/issues': { body: NewIssue; answer: IssueRecord };
    'GET /projects/{id}/issues/{number}': { answer: IssueRecord };
    'GET /issues/{id}': { answer: IssueRecord };
    'PATCH /issues/{id}': { body: IssueChange; answer: IssueRecord };
    'GET /issues/{id}/activity': { answer: { activity: IssueActivityEntry[] } };
    'GET /issues/{id}/files': { answer: { files: Attachment[] } };
    'GET /issues/{id}/comments': { answer: { comments: Comment[] } };
    'POST /issues/{id}/comments': { body: { body: string; assist_id?: string }; answer: Comment };
    'GET /projects/{id}/milestones': { answer: { milestones: MilestoneRecord[] } };
    'POST /projects/{id}/milestones': { body: NewMilestone; answer: MilestoneRecord };
    'GET /milestones/{id}': { answer: MilestoneRecord };
    'PATCH /milestones/{id}': { body: MilestoneChange; answer: MilestoneRecord };
    'GET /projects/{id}/labels': { answer: { labels: Label[] } };
  }
}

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
