// How a session's log grows: by pages from the hub and by live events. A log that gains nothing stays the same object.
import { isRecord, numberOf, recordOf, textOf } from '@/lib/wire-data';

import type { LiveEvent, LogEvent, ThreadLog } from './log-event';
import { COMPACT_STATUS, isHidden, KIND, parentOf } from './log-event';

export const EMPTY_LOG: ThreadLog = {
  events: [],
  firstSeq: 0,
  lastSeq: 0,
  hasOlder: false,
  earlier: [],
  streaming: '',
  thinking: false,
  thinkingText: '',
  compacting: false,
  progress: {},
};

// Events that end what the agent was just doing. Those of helpers don't end the session's own text and thoughts.
const ENDS_ANYTHING: string[] = [KIND.turnDone, KIND.exited, KIND.error];
const ENDS_STREAMING = new Set([...ENDS_ANYTHING, KIND.interrupted, KIND.text]);
const ENDS_THINKING = new Set([...ENDS_ANYTHING, KIND.text, KIND.toolCall, KIND.permission, KIND.reasoning]);
const ENDS_COMPACTING = new Set([...ENDS_ANYTHING, KIND.interrupted, KIND.compact]);

const bySeq = (a: LogEvent, b: LogEvent) => a.seq - b.seq;

/** The numbered events of a page in order. An event without data may come without the field. */
const numbered = (page: LogEvent[]) =>
  page
    .filter((event) => event.seq > 0)
    .map((event) => (isRecord(event.data) ? event : { ...event, data: {} }))
    .sort(bySeq);

export function mergeEvents(log: ThreadLog, page: LogEvent[]): ThreadLog {
  const last = log.events.at(-1)?.seq ?? 0;
  const incoming = numbered(page);
  const follows = (incoming[0]?.seq ?? Infinity) > last;
  const held = new Set(follows ? [] : log.events.map((event) => event.seq));
  const added = incoming.filter((event, at) => event.seq !== incoming[at - 1]?.seq && !held.has(event.seq));
  const [first] = added;
  if (!first) return log;

  const events = log.events.concat(added);
  if (first.seq < last) events.sort(bySeq);

  const own = added.filter((event) => !parentOf(event));
  const streamingEnds = own.some((event) => ENDS_STREAMING.has(event.kind));
  const thinkingEnds = own.some((event) => ENDS_THINKING.has(event.kind));
  const compactingEnds = added.some((event) => ENDS_COMPACTING.has(event.kind));
  return {
    ...log,
    events,
    firstSeq: events[0]?.seq ?? 0,
    lastSeq: events.at(-1)?.seq ?? 0,
    streaming: streamingEnds ? '' : log.streaming,
    thinking: log.thinking && !thinkingEnds,
    thinkingText: streamingEnds || thinkingEnds ? '' : log.thinkingText,
    compacting: log.compacting && !compactingEnds,
  };
}

/** Puts the page before the held events in front. */
export function prependEvents(log: ThreadLog, page: LogEvent[], hasOlder: boolean): ThreadLog {
  const older = numbered(page).filter((event) => log.events.length === 0 || event.seq < log.firstSeq);
  const events = older.concat(log.events);
  return {
    ...log,
    events,
    firstSeq: events[0]?.seq ?? log.firstSeq,
    lastSeq: Math.max(log.lastSeq, events.at(-1)?.seq ?? 0),
    hasOlder,
  };
}

/** `gap` tells that events are missing between the log and this one: the caller fetches them. */
export function applyLiveEvent(log: ThreadLog, live: LiveEvent): { log: ThreadLog; gap: boolean } {
  if (live.seq === 0) return { log: applyPassingEvent(log, live), gap: false };
  if (live.seq <= log.lastSeq) return { log, gap: false };
  if (live.seq > log.lastSeq + 1) return { log, gap: true };
  const { thread_id: _, ...event } = live;
  return { log: mergeEvents(log, [event]), gap: false };
}

/** What the agent is doing right now. The held events stay the same list, so that no item is looked at again. */
function applyPassingEvent(log: ThreadLog, event: LogEvent): ThreadLog {
  if (isHidden(event) || parentOf(event)) return log;
  const { data } = event;
  switch (event.kind) {
    case KIND.textDelta:
      return { ...log, streaming: log.streaming + textOf(data.text), thinking: false, thinkingText: '' };
    case KIND.thinking:
      return { ...log, thinking: true, thinkingText: log.thinkingText + textOf(data.text) };
    case KIND.compact:
      return recordOf(data.compact).status === COMPACT_STATUS.running ? { ...log, compacting: true } : log;
    case KIND.taskProgress: {
      const task = recordOf(data.task);
      const toolId = textOf(task.tool_id);
      if (!toolId) return log;
      const progress = {
        doing: textOf(task.description),
        lastTool: textOf(task.last_tool),
        tokens: numberOf(task.tokens),
        tools: numberOf(task.tools),
      };
      return { ...log, progress: { ...log.progress, [toolId]: progress } };
    }
    default:
      return log;
  }
}
