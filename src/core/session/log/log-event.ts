// The log of an agent session: numbered events, as the hub keeps them and as the app holds them.
import type { WireRecord } from '@/lib/wire-data';
import { textOf } from '@/lib/wire-data';

/** The wire word of every kind of event. Kinds outside this table stay in a log and show nothing. */
export const KIND = {
  message: 'message',
  answer: 'answer',
  error: 'error',
  interrupted: 'interrupted',
  started: 'started',
  textDelta: 'text_delta',
  text: 'text',
  thinking: 'thinking',
  toolCall: 'tool_call',
  toolResult: 'tool_result',
  permission: 'permission',
  mode: 'mode',
  limits: 'limits',
  turnDone: 'turn_done',
  exited: 'exited',
  progress: 'progress',
  sessionSent: 'session_sent',
  switched: 'switched',
  compact: 'compact',
  steered: 'steered',
  secretRequest: 'secret_request',
  pullAction: 'pull_action_request',
  sessionMove: 'session_move',
  skillDraft: 'skill_draft',
  htmlPage: 'html_page',
  pagePublished: 'page_published',
  rewound: 'rewound',
  rewindUndone: 'rewind_undone',
  reasoning: 'reasoning',
  task: 'task',
  taskProgress: 'task_progress',
  background: 'background',
  fallback: 'fallback',
  idleCompact: 'idle_compact',
  chiefNote: 'chief_note',
  secretsNote: 'secrets_note',
  imported: 'imported',
  secretsConsent: 'secrets_consent',
  designMode: 'design_mode',
} as const;

/** The states of a helper's run. */
export const TASK_STATUS = { running: 'running', done: 'done', failed: 'failed', stopped: 'stopped' } as const;
export type TaskStatus = (typeof TASK_STATUS)[keyof typeof TASK_STATUS];

export const COMPACT_STATUS = { running: 'running', done: 'done', failed: 'failed' } as const;

/** Why the platform sent a message by itself: the session's device restarted in the middle of a turn. */
export const RESTART_REASON = 'restart';

export interface LogEvent {
  /** From 1 up without holes; 0 for an event that only passes by and is never kept. */
  seq: number;
  kind: string;
  /** An ISO time; empty when a live event came without one. */
  at: string;
  /** The fields of its kind. */
  data: WireRecord;
}

/** An event as the live socket brings it. */
export interface LiveEvent extends LogEvent {
  thread_id: string;
}

/** One page of a session's log from the hub. */
export interface EventsPage {
  events: LogEvent[];
  /** There are more events in the direction that was asked for. */
  has_more: boolean;
  /** On the newest page: single events from before it that a screen may need. */
  earlier?: LogEvent[];
}

/** What a running helper is doing now. */
export interface HelperProgress {
  doing: string;
  lastTool: string;
  tokens: number;
  tools: number;
}

/** The log of one session as the app holds it, with what the agent is doing right now. */
export interface ThreadLog {
  /** Numbered events only, in order, each once. */
  events: LogEvent[];
  /** 0 in an empty log, like `lastSeq`. */
  firstSeq: number;
  lastSeq: number;
  hasOlder: boolean;
  /** Single events from before `events`; never part of them. */
  earlier: LogEvent[];
  /** The reply that the agent is writing. */
  streaming: string;
  thinking: boolean;
  thinkingText: string;
  compacting: boolean;
  /** By the tool id of the helper's call. */
  progress: Record<string, HelperProgress>;
}

/** How far a message got that was given to the agent in the middle of its turn. */
export type SteerState =
  { state: 'waiting'; waitsForTool?: true } | { state: 'read' } | { state: 'unconfirmed'; why: string };

/** The tool id of the helper's call in whose run it happened; empty for the session itself. */
export const parentOf = (event: LogEvent) => textOf(event.data.parent);

/** The id of a message given to the agent in the middle of its turn; empty for one that starts a turn. */
export const steerId = (event: LogEvent) => textOf(event.data.steer);

/** With a `rewound` field, whatever its value, only the log's rewinds decide. */
export const isHidden = (event: LogEvent) => event.data.hidden === true && !('rewound' in event.data);
