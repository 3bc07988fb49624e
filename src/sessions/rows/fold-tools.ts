// From a log's items to what gets a row each: runs of tool calls become one, and a call stands by its permission.
import type { LogItem, MessageItem, ToolItem } from '@/core/session/log/log-item';
import { planOf, TOOL } from '@/core/session/tools/tool-summary';
import type { WireRecord } from '@/lib/wire-data';

/** Two or more plain calls that follow each other. The group has the key of the first one. */
export interface ToolGroup {
  type: 'tools';
  key: string;
  tools: ToolItem[];
}

export type SentMessage = MessageItem & { senderHead?: true };
export type FoldedItem = Exclude<LogItem, MessageItem> | SentMessage | ToolGroup;

/**
 * Which calls have rows: "show" is for all of them and "answers" for none. With any other word, those that run or have
 * failed have one.
 */
type ToolMode = 'show' | 'answers' | (string & {});

const isPlainCall = (item: LogItem) => item.type === 'tool' && !item.helper && item.tool !== TOOL.plan;

const isBlankPlan = (item: FoldedItem) =>
  item.type === 'tool' && !item.helper && planOf(item.tool, item.input)?.trim() === '';

/** Whether the items after this one are folded in the same way whatever came before it. */
export const endsFolding = (item: LogItem) =>
  item.type === 'message' ? !item.sender : !['tool', 'permission', 'reasoning'].includes(item.type);

/** Takes over those groups of the last pass, `before`, whose calls are still the same, so that their rows are kept. */
export function conversationRows(items: LogItem[], mode: ToolMode, before: FoldedItem[] = []): FoldedItem[] {
  const groups = new Map<string, ToolGroup>();
  for (const item of before) if (item.type === 'tools') groups.set(item.key, item);

  return foldTools(visibleItems(items, mode))
    .filter((item) => !isBlankPlan(item))
    .map((item) => {
      if (item.type !== 'tools') return item;
      const kept = groups.get(item.key);
      const same = kept?.tools.length === item.tools.length && kept.tools.every((call, at) => call === item.tools[at]);
      return same ? kept : item;
    });
}

export function visibleItems(items: LogItem[], mode: ToolMode): LogItem[] {
  if (mode === 'show') return items;
  return items.filter((item) => item.type !== 'tool' || !isPlainCall(item) || (mode !== 'answers' && !item.result?.ok));
}

export function foldTools(items: LogItem[]): FoldedItem[] {
  const asked = askedCalls(items);
  const paired = new Set<LogItem>(asked.values());
  const folded: FoldedItem[] = [];
  let run: ToolItem[] = [];
  /** What the agent thought between the calls of the run. The thoughts come after the run. */
  let thoughts: FoldedItem[] = [];

  function closeRun() {
    const [first] = run;
    if (!first) return;
    folded.push(run.length === 1 ? first : { type: 'tools', key: first.key, tools: run }, ...thoughts);
    run = [];
    thoughts = [];
  }

  for (const item of items) {
    if (item.type === 'reasoning' && run.length > 0) {
      thoughts.push(item);
    } else if (item.type === 'tool' && isPlainCall(item)) {
      if (!paired.has(item)) run.push(item);
    } else {
      closeRun();
      const call = asked.get(item);
      if (call) folded.push(call);
      if (!paired.has(item)) folded.push(item);
    }
  }
  closeRun();
  return markSenders(folded);
}

/**
 * For each permission the call that it asks about: the nearest one before it, with only calls and permissions in
 * between.
 */
function askedCalls(items: LogItem[]): Map<LogItem, ToolItem> {
  const asked = new Map<LogItem, ToolItem>();
  let free: ToolItem[] = [];
  for (const item of items) {
    if (item.type === 'tool') {
      free.push(item);
    } else if (item.type === 'permission') {
      const call = free.findLast(({ tool, input }) => tool === item.tool && jsonOf(input) === jsonOf(item.input));
      if (!call) continue;
      asked.set(item, call);
      free.splice(free.lastIndexOf(call), 1);
    } else if (free.length > 0) {
      free = [];
    }
  }
  return asked;
}

// The texts are remembered: an input may hold a whole file, and this runs again after every event.
const inputTexts = new WeakMap<WireRecord, string>();

function jsonOf(input: WireRecord) {
  if (!inputTexts.has(input)) inputTexts.set(input, JSON.stringify(input));
  return inputTexts.get(input);
}

// The copies are remembered, so that the same message keeps its row.
const heads = new WeakMap<MessageItem, SentMessage>();

const markSenders = (items: FoldedItem[]) =>
  items.map((item, at) => {
    if (item.type !== 'message' || !item.sender) return item;
    const before = items[at - 1];
    if (before?.type === 'message' && before.sender === item.sender) return item;
    const head = heads.get(item) ?? { ...item, senderHead: true };
    heads.set(item, head);
    return head;
  });
