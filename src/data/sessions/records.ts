// What the hub makes of a session's log, and what belongs to a session beside it. Times are ISO texts.
import type { Thread } from '@/core/session/thread';

export interface PlanStep {
  id: string;
  text: string;
  status: 'pending' | 'in_progress' | 'completed';
  /** What the agent says it is doing for the step. */
  doing?: string;
  started_at?: string;
  done_at?: string;
}

export interface PlanList {
  started_at: string;
  /** When another list took its place. */
  ended_at?: string;
  steps: PlanStep[];
}

/** The agent's to-do lists. */
export interface ThreadPlan {
  seq: number;
  current?: PlanList;
  /** The lists that were replaced. */
  earlier: PlanList[];
}

/** The files that agents touched, in one session or in a whole project, and which of them import each other. */
export interface SessionGraph {
  files?: TouchedFile[];
  edges?: ImportEdge[];
}

export interface TouchedFile {
  /** Empty when the session has none. */
  repo: string;
  path: string;
  /** How often the agent read it, changed it, found it by a search and searched in it. */
  reads: number;
  edits: number;
  seen: number;
  searches: number;
  /** The agent made it. */
  created: boolean;
  /** The log event of the latest touch. */
  last_seq: number;
  last_at: string;
  /** Its language; empty when unknown. */
  lang: string;
  /** The branches that have it. */
  branches: string[];
  /** Empty when there is none. */
  summary: string;
  symbols: FileSymbol[];
}

/** A name that a file declares. */
export interface FileSymbol {
  /** "func", "type" and so on. */
  k: string;
  n: string;
  /** Tells two of one name apart. */
  l: number;
}

/** The file `from` imports the file `to`. */
export interface ImportEdge {
  repo: string;
  from: string;
  to: string;
}

/** A question that the hub answers from a session's conversation, without its agent. */
export interface SideChatMessage {
  id: string;
  question: string;
  /** Markdown. */
  answer: string;
  pending: boolean;
  /** Why there is no answer; empty otherwise. */
  error: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /threads/{id}/plan': { answer: ThreadPlan };
    /** Answers the new session. `seq` is one of the person's messages. */
    'POST /threads/{id}/fork': { body: { seq: number }; answer: Thread };
    'POST /threads/{id}/tasks/{task}/stop': { answer: void };
    'GET /threads/{id}/side-chat': { answer: { messages: SideChatMessage[] } };
    'POST /threads/{id}/side-chat': { body: { question: string }; answer: SideChatMessage };
    'DELETE /threads/{id}/side-chat': { answer: void };

    'GET /threads/{id}/graph': { answer: SessionGraph };
    /** `commits`: how many came in. `remote.ahead`: how many origin lacks. */
    'POST /threads/{id}/pull': { query: { repo?: string }; answer: { commits: number; remote: { ahead: number } } };
    'POST /threads/{id}/commit-message': { query: { repo?: string }; answer: { message: string } };
  }
}
