// An assist: a conversation in which an agent that only reads turns a person's words into drafts of issues.
import type { AgentChoice } from '@/core/hub/threads/records';
import type { Attachment } from '@/core/session/attachment';
import type { IssuePriority, NewIssue } from '@/data/issues/records';

export interface IssueAssistRecord {
  id: string;
  project_id: string;
  /** With any state but "open" the conversation can only be read. */
  state: string;
  /** The state of the assistant's session. */
  thread_state: string;
  working: boolean;
  /** What the assistant is doing while it works. */
  activity?: string | null;
  provider: string;
  model?: string | null;
  /** The oldest first. */
  messages: AssistMessage[];
  /** The newest proposal. */
  proposal?: AssistProposal | null;
  /** How many proposals there have been. */
  proposals?: number | null;
  created: { ref: string }[];
  usage: AssistUsage;
}

export interface AssistUsage {
  tokens: number;
  /** The cost at list price. */
  cost_usd?: number | null;
}

export interface AssistMessage {
  seq: number;
  role: 'person' | 'assistant';
  /** A person's text names its files by tokens. */
  text: string;
  attachments?: Attachment[] | null;
}

export interface AssistProposal {
  question?: string | null;
  objections: AssistObjection[];
  drafts: AssistDraft[];
  starts?: AssistStartNote[] | null;
}

export interface CodePlace {
  path: string;
  line?: number | null;
  why?: string | null;
}

export interface AssistDraft {
  key: string;
  type?: string | null;
  title: string;
  description: string;
  priority?: IssuePriority | null;
  label_ids: string[];
  milestone_id?: string | null;
  assignee_id?: string | null;
  repository_ids: string[];
  /** The assistant's reasons, by the name of a field. */
  why?: Record<string, string> | null;
  related_issues: { ref: string; title: string }[];
  files?: CodePlace[] | null;
  /** Questions that the assistant has left open. */
  unresolved: string[];
}

/** A reason not to file the drafts as they are. */
export interface AssistObjection {
  kind: string;
  text: string;
  issue_link?: { id: string; ref: string; number?: number | null; title: string; state: string } | null;
  files?: CodePlace[] | null;
  draft_key?: string | null;
}

/** What starts by itself once an issue has this label or this assignee. */
export interface AssistStartNote {
  /** "label"; anything else is the assignee. */
  field: string;
  id: string;
  text: string;
}

export interface AssistMessageBody {
  text: string;
  attachments?: string[];
}

export interface AssistStartBody extends AgentChoice, AssistMessageBody {
  machine_id: string;
  /** Where the text came from: "a chat message". */
  source?: string;
}

export interface AssistCreateBody {
  /** Every created issue gets the conversation's files. */
  attach_files: boolean;
  drafts: (NewIssue & { key: string; repository_ids?: string[] })[];
}

export interface AssistCreateResult {
  key: string;
  issue?: { id: string; ref: string } | null;
  error?: string | null;
  files_left_off?: { name: string; why: string }[] | null;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /issue-assists': { query: { project_id?: string }; answer: { assists: IssueAssistRecord[] } };
    'POST /projects/{id}/issue-assists': { body: AssistStartBody; answer: IssueAssistRecord };
    'GET /issue-assists/{id}': { answer: IssueAssistRecord };
    'DELETE /issue-assists/{id}': { query: { commented?: true }; answer: void };
    'POST /issue-assists/{id}/messages': { body: AssistMessageBody; answer: IssueAssistRecord };
    'POST /issue-assists/{id}/stop': { answer: IssueAssistRecord };
    'POST /issue-assists/{id}/issues': { body: AssistCreateBody; answer: { results: AssistCreateResult[] } };
  }
}
