// What the hub knows of agent sessions beside their own records (`core/session/thread.ts`, `machine.ts`), and the calls
// that read and change them.
import type { ContextUsage } from '@/core/session/context-usage';
import type { EventsPage } from '@/core/session/log/log-event';
import type { Machine } from '@/core/hub/machine';
import type { WirePick } from '@/core/session/pending/page-picks';
import type { PlanLimit } from '@/core/session/plan-limits';
import type { WireQuote } from '@/core/session/pending/quotes';
import type { Thread } from '@/core/session/thread';

/** Which part of a log is asked for: its newest events, those after a number or those before one. */
export interface EventsRange {
  tail?: true;
  after?: number;
  before?: number;
  /** Without it the hub takes its own page size. */
  limit?: number;
  /** Leaves out the long parts of the events' data. */
  brief?: true;
}

/** What a diff of the working copy compares: "uncommitted", "turn", "turn_at" with `seq`, "commit" or "branch". */
export interface DiffRange {
  scope: string;
  seq?: number;
  commit?: string;
  ignore_whitespace?: true;
  repo?: string;
}

export interface ThreadDiff {
  /** A unified diff. */
  diff: string;
  files: { path: string; status: string }[];
  /** Empty when unknown, "HEAD" when detached. */
  branch: string;
  /** The hub cut the diff short. */
  truncated: boolean;
  /** What the changes are compared with. */
  against?: string;
  remote: {
    has_origin: boolean;
    /** The branch tracks one on origin. */
    upstream: boolean;
    /** How many commits are not pushed. */
    ahead: number;
    /** The default branch of origin. */
    base?: string;
    /** A pull request can be opened on GitHub. */
    pull_request?: boolean;
  };
}

export interface ThreadFolder {
  entries: { name: string; dir: boolean; size: number }[];
  /** The hub lists only the first entries. */
  truncated?: boolean;
}

export interface ThreadFile {
  /** Missing when the file is binary or too large. */
  text?: string;
  size: number;
  binary: boolean;
  too_large: boolean;
}

/** What the session's agent offers and how much of its limits is used. Null until the agent has said so. */
export interface ThreadCapabilities {
  capabilities: AgentCapabilities | null;
  context: ContextUsage | null;
  limits: PlanLimit[] | null;
}

export interface AgentCapabilities {
  commands: { name: string; description?: string; argument_hint?: string }[];
  skills: string[];
}

/** Messages that the hub suggests to send next. */
export interface NextPrompts {
  /** The number of the log event after which they were made; 0 when there are none. */
  after_seq: number;
  /** The hub is still making them. */
  pending: boolean;
  prompts: { kind: string; text: string; reason?: string }[];
}

/** A message, or a steer into the running turn. Empty lists are left out. */
export interface ThreadMessageBody {
  text: string;
  attachments?: string[];
  quotes?: WireQuote[];
  elements?: WirePick[];
  /** Asks the agent to keep the history of the conversation for this message. Never on a steer. */
  keep_history?: true;
}

/** The answer to what a session waits for: a question (`answers`, or a `message` when skipped) or a permission. */
export interface ThreadAnswerBody {
  request_id: string;
  allow: boolean;
  /** Also allows the same for the rest of the session. */
  always?: boolean;
  message?: string;
  /** The answers, by the text of their question. */
  answers?: Record<string, string>;
}

export interface ThreadChange {
  title?: string;
  pinned?: boolean;
  unread?: boolean;
  settled?: boolean;
  /** A time in the past wakes the session. */
  snoozed_until?: string;
  archived?: boolean;
}

export interface AgentChoice {
  provider: string;
  account?: string;
  model?: string;
  effort?: string;
}

export interface StartThreadBody extends AgentChoice {
  machine_id: string;
  project_id: string;
  /** "project" for all its repositories. */
  scope: 'project' | 'repository';
  repository_id?: string;
  worktree: boolean;
  mode: string;
  text: string;
  branch?: string;
  issue_id?: string;
  attachments?: string[];
  /** One more session for each, with the same message. */
  also?: AgentChoice[];
  branches?: { repository_id: string; from?: string; branch?: string; existing?: true }[];
}

export interface PairingCode {
  /** A code that works once. */
  code: string;
  expires_at: string;
  /** The command that pairs a computer, run in a terminal there. */
  command: string;
  /** The same for a server. */
  server_command: string;
}

export interface SessionHit {
  thread: Thread;
  field: 'title' | 'branch' | 'repository' | 'issue' | 'pull_request' | 'message';
  /** The matched stretches stand between "⟦" and "⟧". */
  snippet: string;
  /** Only of a message: its number in the log, who wrote it and when. */
  seq?: number;
  from?: 'you' | 'agent';
  at?: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /machines': { answer: { machines: Machine[] } };
    'POST /machines/pairing-codes': { answer: PairingCode };

    'GET /threads': {
      query: { project_id?: string; issue_id?: string; state?: 'archived' };
      answer: { threads: Thread[] };
    };
    'GET /threads/search': { query: { q: string }; answer: { hits: SessionHit[] } };
    'GET /threads/{id}': { answer: Thread };
    'GET /threads/{id}/events': { query: EventsRange; answer: EventsPage };
    'GET /threads/{id}/capabilities': { answer: ThreadCapabilities };
    'GET /threads/{id}/next-prompts': { answer: NextPrompts };

    // Actions answer the session as it is afterwards.
    'POST /threads': { body: StartThreadBody; answer: Thread };
    'PATCH /threads/{id}': { body: ThreadChange; answer: Thread };
    'POST /threads/{id}/messages': { body: ThreadMessageBody; answer: Thread };
    'POST /threads/{id}/steer': { body: ThreadMessageBody; answer: Thread };
    'POST /threads/{id}/answers': { body: ThreadAnswerBody; answer: Thread };
    'POST /threads/{id}/interrupt': { answer: Thread };
    'POST /threads/{id}/switch': { body: AgentChoice; answer: Thread };

    'GET /threads/{id}/diff': { query: DiffRange; answer: ThreadDiff };
    'GET /threads/{id}/files': { query: { path?: string; repo?: string }; answer: ThreadFolder | ThreadFile };
    'POST /threads/{id}/commit': { body: { message: string; repo?: string }; answer: { sha: string; branch: string } };
    'POST /threads/{id}/push': { query: { repo?: string }; answer: { branch: string } };
    'POST /threads/{id}/pull-request': { query: { repo?: string }; answer: { url: string } };
  }
}
