// What a session screen shows of a log: one item a message, text, tool call, card or notice.
// `LogItemBuilder` makes them; nobody else changes them.
import type { SecretsConsent } from '@/core/session/asks/secrets-consent';
import type { Attachment } from '@/core/session/attachment';
import type { PagePick } from '@/core/session/pending/page-picks';
import type { Quote } from '@/core/session/pending/quotes';
import type { WireRecord } from '@/lib/wire-data';

import type { SteerState, TaskStatus } from './log-event';

export type LogItem =
  | MessageItem
  | SentItem
  | TextItem
  | ReasoningItem
  | ToolItem
  | PermissionItem
  | TodosItem
  | TurnItem
  | NoticeItem
  | SwitchItem
  | RewindItem
  | SecretItem
  | SkillDraftItem
  | PageItem
  | PagePublishedItem
  | SecretsConsentItem
  | PullActionItem
  | SessionMoveItem
  | ProgressItem;

interface Item<Type extends string> {
  type: Type;
  /** Unique within one log: the number of the event that made the item, for most. */
  key: string;
}

export interface MessageItem extends Item<'message'> {
  text: string;
  /** The id of the turn it started; empty for a steer. */
  turn: string;
  attachments: Attachment[];
  quotes?: Omit<Quote, 'id'>[];
  picks?: PagePick[];
  /** The user id of who wrote it, and when. */
  sender?: string;
  at?: string;
  /** The session from which the message was passed on. */
  from?: SessionRef;
  forkedFrom?: SessionRef;
  /** Only on a steer, like its id. */
  steer?: SteerState;
  steerId?: string;
  github?: string;
  /** The platform sent it after a limit was reset. */
  resumed?: true;
  /** The platform sent it after this device restarted. */
  continued?: string;
}

/** A message that the agent sent to another session. */
export interface SentItem extends Item<'sent'> {
  kind: 'message' | 'start' | 'notify';
  to: SessionRef;
  text: string;
}

export interface TextItem extends Item<'text'> {
  text: string;
}

export interface ReasoningItem extends Item<'reasoning'> {
  text: string;
  /** How long it took, in whole seconds. */
  seconds?: number;
}

export interface ToolItem extends Item<'tool'> {
  tool: string;
  input: WireRecord;
  /** Missing while the log holds only the helper's own events, and not yet the call that started it. */
  at?: string;
  helper?: Helper;
  result?: ToolResult;
}

export interface PermissionItem extends Item<'permission'> {
  requestId: string;
  tool: string;
  input: WireRecord;
  text: string;
  /** The agent went on or stopped before anyone answered. */
  lapsed: boolean;
  /** What "always" would allow. */
  always?: string;
  /** The description of the helper that asks. */
  helper?: string;
  answer?: PermissionAnswer;
}

export interface TodosItem extends Item<'todos'> {
  todos: TodoItem[];
}

/** The end of a turn. Numbers are there only when above 0. */
export interface TurnItem extends Item<'turn'> {
  at: string;
  seconds?: number;
  /** In US dollars. */
  cost?: number;
  tokens?: number;
  /** How many files were edited. */
  files: number;
}

export interface NoticeItem extends Item<'notice'> {
  tone: 'quiet' | 'error';
  text: string;
}

/** The session went on with another agent or model. */
export interface SwitchItem extends Item<'switch'> {
  text: string;
  note?: string;
}

export interface RewindItem extends Item<'rewind'> {
  /** The number of the rewind's own event, which undoing it names; not the place it went back to. */
  seq: number;
  text: string;
  /** Files were put back as well. */
  files: boolean;
  undone: boolean;
  canUndo: boolean;
}

export interface SecretItem extends Item<'secret'> {
  requestId: string;
  name: string;
  reason: string;
  state: 'open' | 'given' | 'declined';
}

export interface SkillDraftItem extends Item<'skillDraft'> {
  draftId: string;
  name: string;
  description: string;
  files: number;
  /** A newer draft of the same skill follows. */
  later: boolean;
}

export interface PageItem extends Item<'page'> {
  pageId: string;
  title: string;
  bytes: number;
}

export interface PagePublishedItem extends Item<'pagePublished'> {
  pageId: string;
  title: string;
  version: number;
  bytes: number;
}

export interface SecretsConsentItem extends Item<'secretsConsent'> {
  consent: SecretsConsent;
}

export interface PullActionItem extends Item<'pullAction'> {
  card: PullActionCard;
}

export interface SessionMoveItem extends Item<'sessionMove'> {
  card: SessionMoveCard;
}

export interface ProgressItem extends Item<'progress'> {
  steps: string[];
  move?: DeviceMoveNote;
}

/** One run of a sub-agent, shown inside the tool call that started it. */
export interface Helper {
  /** The id of that call. */
  toolId: string;
  description: string;
  prompt: string;
  /** What the run wrote and did. Its own helpers are inside their calls. */
  items: LogItem[];
  model: string;
  status: TaskStatus;
  /** What it reported when it ended. */
  summary: string;
  /** The number of its tool calls. */
  tools: number;
  /** Known once it ended. */
  tokens: number;
  startedAt: string;
  endedAt?: string;
  background: boolean;
  /** The hub's id of the run; empty until known. */
  taskId: string;
}

export interface ToolResult {
  ok: boolean;
  output: string;
  /** The hub cut the output short; `size` is what it was. */
  cut: boolean;
  size: number;
  /** The number of the event that brought it. */
  seq: number;
}

export interface PermissionAnswer {
  allow: boolean;
  /** The person has allowed it for the rest of the session. */
  always: boolean;
  message: string;
  /** By the text of the question. */
  answers: Record<string, string>;
}

export interface SessionRef {
  threadId: string;
  title: string;
  projectKey: string;
}

export interface TodoItem {
  text: string;
  status: 'pending' | 'in_progress' | 'completed';
}

/** An agent asks to act on a pull request. */
export interface PullActionCard {
  actionId: string;
  action: string;
  pullId: string;
  repository: string;
  number: number;
  title: string;
  method: string;
  event: string;
  commitTitle: string;
  body: string;
  deleteBranch: boolean;
  attribution: string;
  state: string;
  error: string;
  url: string;
}

export type SessionMoveState = 'asked' | 'declined' | 'accepted' | 'moving' | 'moved' | 'failed';

/** Someone asks to move the session to another device. */
export interface SessionMoveCard {
  askId: string;
  state: SessionMoveState;
  /** The name of the device that the session is on. */
  from: string;
  to: string;
  toId: string;
  /** The first message that the session gets there. */
  prompt: string;
  byAgent: boolean;
  byChief: boolean;
  answeredBy: string;
  answeredAt: string;
  error: string;
}

/** The session came to another device. */
export interface DeviceMoveNote {
  id: string;
  from: string;
  to: string;
  conversation: string;
  left: string;
}
