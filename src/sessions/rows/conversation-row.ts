// One row of a session's conversation, ready to be drawn. A row refers to objects of the log's items, and does not copy
// them.
import type { SecretsConsent } from '@/core/session/asks/secrets-consent';
import type { Attachment } from '@/core/session/attachment';
import type { TaskStatus } from '@/core/session/log/log-event';
import type {
  PullActionCard,
  SecretItem,
  SessionMoveCard,
  SessionRef,
  TodoItem,
  ToolItem,
} from '@/core/session/log/log-item';

interface RowFields {
  you: {
    seq: number;
    text: string;
    /** The turn that the message started. It is empty for a message that was given during one. */
    turn: string;
    attachments: Attachment[];
    github: boolean;
    resumed: boolean;
    /** How many parts of replies it quotes. */
    quotes: number;
    /** For a message that was given during a turn: how far it got. */
    note?: string;
    from?: SessionRef;
    forkedFrom?: SessionRef;
    at?: string;
    sender?: string;
    /** The first of several messages by its sender. */
    senderHead?: boolean;
  };
  agent: { seq: number; text: string };
  /** One call, or a run of them. */
  tools: { text: string; failed: number; running: number; tools: ToolItem[] };
  plan: { title: string; text: string };
  helper: {
    title: string;
    status: TaskStatus;
    activity: string | ToolItem;
    model: string;
    calls: number;
    background: boolean;
  };
  reasoning: { label: string; gist: string; text: string };
  todos: { todos: TodoItem[]; done: number };
  notice: { text: string; tone: 'muted' | 'faint' | 'danger' };
  turn: { text: string; files: number; at?: string; tokens?: number };
  switch: { text: string; note?: string };
  progress: { steps: string[] };
  secret: Pick<SecretItem, 'requestId' | 'name' | 'reason' | 'state'>;
  pull: { card: PullActionCard };
  move: { card: SessionMoveCard };
  consent: { consent: SecretsConsent };
  /** A session that the agent started, and its first message. */
  started: { to: SessionRef; text: string };
  rewind: { seq: number; text: string; canUndo: boolean; undone: boolean };
  page: { pageId: string; title: string; bytes: number };
}

export type RowOf<Kind extends keyof RowFields> = { [K in Kind]: { kind: K; key: string } & RowFields[K] }[Kind];

export type ConversationRow = RowOf<keyof RowFields>;
export type MessageRow = RowOf<'you' | 'agent'>;

const isOwn = (row: ConversationRow): row is RowOf<'you'> =>
  row.kind === 'you' && !row.from && !row.github && Number.isFinite(row.seq);

/** The event to which a person may rewind at this row. */
export const rewindTarget = (row: ConversationRow) => (isOwn(row) && row.turn ? row.seq : undefined);

/** The newest card that asks to allow something. */
export const newestAsk = (rows: readonly ConversationRow[]) =>
  rows.findLast((row) =>
    'card' in row ? row.card.state === 'asked' : 'consent' in row && row.consent.state === 'open',
  )?.key;

/**
 * The run of calls that holds this one. A run has the key of its first call, and older pages of the log may put others in
 * front of that.
 */
export const runWith = (rows: readonly ConversationRow[], call: string | undefined) =>
  rows.flatMap((row) => (row.kind === 'tools' ? [row.tools] : [])).find((run) => run.some(({ key }) => key === call));

/** Where a fork of the whole session begins. A message given during a turn counts. */
export const newestOwnSeq = (rows: readonly ConversationRow[]) => rows.findLast(isOwn)?.seq;
