// Everyone who works for a session, in one form: its own agent, the helpers inside its turns, the sessions around it.
import type { HelperProgress, TaskStatus } from '@/core/session/log/log-event';
import type { Helper, LogItem, ToolItem } from '@/core/session/log/log-item';
import { isBusy } from '@/core/session/session-state';
import type { Thread, ThreadState } from '@/core/session/thread';
import { summarizeTool } from '@/core/session/tools/tool-summary';
import type { WireRecord } from '@/lib/wire-data';

import type { RelatedSession, ThreadAgents } from './records';

/**
 * The limit counts the ellipsis too: firstLine keeps at most 159 characters of a longer line and
 * adds one.
 */
const LINE_MAX = 160;

export const AGENT_STATE = [
  'working',
  'waiting',
  'starting',
  'done',
  'failed',
  'stopped',
  'offline',
  'archived',
] as const;
/**
 * The type is read off the list, so a state added there also needs a label in AGENT_STATE_LABELS,
 * which has to cover the whole union.
 */
export type AgentState = (typeof AGENT_STATE)[number];

export const AGENT_RELATION = ['helper', 'started', 'fork', 'also', 'parent'] as const;
/**
 * Related sessions bring "started", "fork" and "also" along. "helper" and "parent" are set here,
 * by helperEntry and by sessionEntry.
 */
export type AgentRelation = (typeof AGENT_RELATION)[number];

/** A helper is known by the key of the call that runs it. */
export type AgentRef = { kind: 'helper'; key: string } | { kind: 'session'; id: string };

export interface AgentEntry extends Pick<RelatedSession, 'title' | 'provider' | 'model' | 'tokens' | 'todos'> {
  ref: AgentRef;
  /**
   * The text of `ref`, except for the session's own agent: its key starts with "main:", which
   * parseAgent does not accept, so it cannot clash with a related session's key.
   */
  key: string;
  state: AgentState;
  /**
   * Decides whether lineageOf puts the entry under `running` or under `previous`.
   */
  live: boolean;
  relation: AgentRelation;
  /** What it does or said last, in one line. */
  activity: string;
  /** Empty when unknown. */
  startedAt: string;
  /**
   * Left out for a busy session. Where it is missing, ranSeconds counts up to the present and
   * lineageOf sorts by the start.
   */
  endedAt?: string;
  /** In US dollars. */
  cost?: number;
}

export interface Lineage {
  parent?: AgentEntry;
  /** The latest to start first. */
  running: AgentEntry[];
  /** The latest to end first. */
  previous: AgentEntry[];
}

export type HelperCall = ToolItem & { helper: Helper };

/** An agent as a route's parameter. */
export const agentText = (ref: AgentRef) => `${ref.kind}:${ref.kind === 'helper' ? ref.key : ref.id}`;

/**
 * Reads back what agentText wrote. Of a repeated parameter only the first value counts, and only
 * the first colon divides: "helper:a:b" gives the key "a:b". A missing value, another kind or an
 * empty rest gives undefined.
 */
export function parseAgent(parameter: string | string[] | undefined): AgentRef | undefined {
  const [, kind, rest] = /^(helper|session):(.+)$/s.exec([parameter].flat()[0] ?? '') ?? [];
  if (!rest) return undefined;
  return kind === 'helper' ? { kind, key: rest } : { kind: 'session', id: rest };
}

/**
 * Only "running" has another name among the agent states; the other statuses pass through
 * unchanged.
 */
export const helperState = (status: TaskStatus): AgentState => (status === 'running' ? 'working' : status);
const sessionState = (state: ThreadState): AgentState => (state === 'idle' ? 'done' : state);

/** The first line that holds words, without the marks in front of them. */
export function firstLine(text: string): string {
  // The match starts at the first character that is neither a blank nor one of the marks, and ends
  // with its line. "## - Fix it" gives "Fix it", and a line of mere dashes is passed over for the
  // next one. Text without words gives an empty string.
  const line = /[^\s#>*+-][^\n]*/.exec(text)?.[0].trimEnd() ?? '';
  return line.length > LINE_MAX ? `${line.slice(0, LINE_MAX - 1).trimEnd()}…` : line;
}

/** The same for a reply, which is markdown. */
const saidLine = (text: string) => firstLine(text).replace(/\*\*|`/g, '');

/**
 * Without a target the verb stands alone. The result goes through firstLine, so a command of many
 * lines shows just its first one.
 */
export function toolLine(tool: string, input: WireRecord, workDir = ''): string {
  const { verb, target } = summarizeTool(tool, input, workDir);
  return firstLine(target ? `${verb} ${target}` : verb);
}

const isHelperCall = (item: LogItem): item is HelperCall => item.type === 'tool' && item.helper !== undefined;

/** The calls that run helpers. A helper's own helpers come right after it. */
export const helperCalls = (items: LogItem[]): HelperCall[] =>
  items.filter(isHelperCall).flatMap((call) => [call, ...helperCalls(call.helper.items)]);

/**
 * Searches helpers at every depth, because helperCalls has already flattened them.
 */
export const findHelper = (items: LogItem[], key: string) => helperCalls(items).find((call) => call.key === key);

/**
 * Text made up of blanks and marks does not count, so it cannot push an earlier, meaningful line
 * out of `activity`.
 */
const saysSomething = (item: LogItem) => item.type === 'text' && firstLine(item.text) !== '';

/**
 * The activity is the helper's last words, or its summary while it has said nothing. Tokens are
 * the larger of the log's count and the reported progress: 900 in the log and 1200 in progress
 * give 1200, and without progress the log's 900 stands.
 */
export function helperEntry({ key, at, helper }: HelperCall, provider: string, progress?: HelperProgress): AgentEntry {
  const ref = { kind: 'helper', key } as const;
  // Looks only at the helper's own items. What its nested helpers said belongs to their entries.
  const said = helper.items.findLast(saysSomething);
  return {
    ref,
    key: agentText(ref),
    title: helper.description,
    state: helperState(helper.status),
    live: helper.status === 'running',
    relation: 'helper',
    provider,
    model: helper.model,
    activity: saidLine(said?.type === 'text' ? said.text : helper.summary),
    startedAt: helper.startedAt || at || '',
    endedAt: helper.endedAt,
    tokens: Math.max(helper.tokens, progress?.tokens ?? 0),
  };
}

/**
 * Progress is filed under the helper's `toolId`, not under the key of the call that names the
 * entry.
 */
export const helperAgents = (items: LogItem[], { provider }: Thread, progress: Record<string, HelperProgress>) =>
  helperCalls(items).map((call) => helperEntry(call, provider, progress[call.helper.toolId]));

/** What an entry takes from a session's record as it is. */
const sessionFacts = ({ title, state, provider, model, created_at, todos }: Thread | RelatedSession) => ({
  title,
  state: sessionState(state),
  live: isBusy(state),
  provider,
  model,
  startedAt: created_at,
  todos,
});

/**
 * The time of the last update counts as the end only once the session is no longer busy; before
 * that it merely marks the latest change.
 */
export function sessionEntry(session: RelatedSession, isParent = false): AgentEntry {
  const ref = { kind: 'session', id: session.id } as const;
  return {
    ...sessionFacts(session),
    ref,
    key: agentText(ref),
    relation: isParent ? 'parent' : session.relation,
    activity: sessionActivity(session),
    endedAt: isBusy(session.state) ? undefined : session.updated_at,
    tokens: session.tokens,
    cost: session.cost_usd,
  };
}

/**
 * No activity gives an empty line. Anything that is not of the kind "text" is worded as a tool
 * call, with empty defaults for the fields it lacks.
 */
function sessionActivity({ activity }: RelatedSession): string {
  if (!activity) return '';
  const { kind, text = '', tool = '', input = {} } = activity;
  return kind === 'text' ? saidLine(text) : toolLine(tool, input);
}

/**
 * The entry for the session itself, built from its log rather than from a related record. It
 * carries no end and no cost, and its tokens are set to 0.
 */
export function mainAgent(thread: Thread, items: LogItem[]): AgentEntry {
  // Calls that run helpers are skipped, since those helpers have entries of their own. The last
  // other tool call or meaningful text wins, whichever came later.
  const last = items.findLast((item) => saysSomething(item) || (item.type === 'tool' && !item.helper));
  return {
    ...sessionFacts(thread),
    ref: { kind: 'session', id: thread.id },
    key: `main:${thread.id}`,
    relation: 'started',
    activity:
      last?.type === 'tool'
        ? toolLine(last.tool, last.input, thread.work_dir)
        : saidLine(last?.type === 'text' ? last.text : ''),
    tokens: 0,
  };
}

/**
 * An empty or unreadable time makes the difference NaN, which turns into 0: the two count as
 * equal, and the stable sort leaves them in their order.
 */
const latestFirst = (timeOf: (entry: AgentEntry) => string) => (a: AgentEntry, b: AgentEntry) =>
  Date.parse(timeOf(b)) - Date.parse(timeOf(a)) || 0;

/**
 * Works before the hub has answered: without `agents` there are only the helpers and no parent.
 * Sessions are listed ahead of helpers, so they stay first where times are equal. `filter` makes
 * new arrays, so sorting one list does not disturb the other.
 */
export function lineageOf(agents: ThreadAgents | undefined, helpers: AgentEntry[]): Lineage {
  const entries = [...(agents?.sessions ?? []).map((session) => sessionEntry(session)), ...helpers];
  return {
    parent: agents?.started_by && sessionEntry(agents.started_by, true),
    running: entries.filter(({ live }) => live).sort(latestFirst(({ startedAt }) => startedAt)),
    previous: entries.filter(({ live }) => !live).sort(latestFirst(({ startedAt, endedAt }) => endedAt ?? startedAt)),
  };
}

/** Whether somebody is at work of whom the session's own log does not tell. */
export const anyLive = (agents: ThreadAgents | undefined) =>
  agents?.sessions.some(({ state }) => isBusy(state)) ?? false;

/**
 * An agent that has ended is measured up to its end, others up to `now`. Start 12:00:00 and end
 * 12:01:30 give 90, and a start that cannot be read gives 0 instead of NaN.
 */
export const ranSeconds = ({ startedAt, endedAt }: AgentEntry, now: number) =>
  ((endedAt ? Date.parse(endedAt) : now) - Date.parse(startedAt)) / 1000 || 0;
