/*
 * Checks how a log takes in events by its three ways: a page merged anywhere, a page put in front,
 * and one live event. Most tests build a log from the empty one by merging, then compare either
 * its contents or its identity, since a log that gains nothing must stay the same object. The
 * second group starts from a log in which everything is in progress, and looks at which of those
 * states an event ends, starts or leaves alone. Live events go through a helper that adds a thread
 * id, which must not end up in the stored event.
 */
import type { LogEvent, ThreadLog } from './log-event';
import { event } from './test-event';
import { applyLiveEvent, EMPTY_LOG, mergeEvents, prependEvents } from './thread-log';

const logOf = (...events: LogEvent[]) => mergeEvents(EMPTY_LOG, events);
const seqsOf = (log: ThreadLog) => log.events.map(({ seq }) => seq);
const live = (log: ThreadLog, given: LogEvent) => applyLiveEvent(log, { ...given, thread_id: 't' });

describe('a page', () => {
  test('without new events leaves the very same log', () => {
    const log = logOf(event(1), event(2));
    // The event numbered 0 is dropped before the comparison and the other two are held, so nothing
    // is left to add. `toBe` matters here: an equal copy would fail.
    expect(mergeEvents(log, [event(2), event(1), event(0)])).toBe(log);
  });

  test('keeps the first of two events with one number, and fills holes in order', () => {
    const held = event(4);
    // Sorting is stable, so 3a stays ahead of 3b and the second is dropped as a repeat of its
    // neighbour. Event 4 is already held, which leaves 3 and 5 to add; as 3 lies below the last
    // held number, the joined list is sorted again.
    const log = mergeEvents(logOf(held, event(2)), [event(3, 'a'), event(3, 'b'), event(5), event(4)]);
    expect(log.events.map(({ seq, kind }) => [seq, kind])).toEqual([
      [2, 'text'],
      [3, 'a'],
      [4, 'text'],
      [5, 'text'],
    ]);
    expect(log.events[2]).toBe(held);
    expect([log.firstSeq, log.lastSeq]).toEqual([2, 5]);
  });

  test('may hold events whose data the hub left out', () => {
    // The field is missing altogether, not empty; merging puts an empty record in its place so
    // that readers can look into `data`.
    const { data: _, ...bare } = event(1, 'exited');
    expect(logOf(bare as LogEvent).events).toEqual([event(1, 'exited')]);
  });

  test('of older events goes in front', () => {
    const log = prependEvents(logOf(event(5), event(6)), [event(5), event(4), event(3)], true);
    expect(seqsOf(log)).toEqual([3, 4, 5, 6]);
    expect(log).toMatchObject({ firstSeq: 3, lastSeq: 6, hasOlder: true });
    // An empty log has 0 as its first number, and no event lies below that, so the page is taken
    // whole without comparing numbers.
    expect(prependEvents(EMPTY_LOG, [event(2)], false)).toMatchObject({ firstSeq: 2, lastSeq: 2, hasOlder: false });
  });
});

describe('what the agent is doing', () => {
  // The held event has number 1, so the events numbered 2 below count as new.
  const busy: ThreadLog = {
    ...logOf(event(1, 'text')),
    streaming: 'Hel',
    thinking: true,
    thinkingText: 'Hm',
    compacting: true,
  };
  const flags = ({ streaming, thinking, thinkingText, compacting }: ThreadLog) =>
    [streaming && 'text', thinking && 'thinking', thinkingText && 'thoughts', compacting && 'compacting']
      .filter(Boolean)
      .join(' ');

  // Text and thoughts end only by the session's own events, but compacting ends by a helper's too,
  // as the helper's "error" shows. "interrupted" ends the text and also clears the thoughts
  // written so far, yet leaves the thinking flag set.
  test.each([
    ['text', {}, 'compacting'],
    ['text', { parent: 'helper' }, 'text thinking thoughts compacting'],
    ['reasoning', {}, 'text compacting'],
    ['tool_call', {}, 'text compacting'],
    ['permission', {}, 'text compacting'],
    ['interrupted', {}, 'thinking'],
    ['turn_done', {}, ''],
    ['exited', {}, ''],
    ['error', {}, ''],
    ['error', { parent: 'helper' }, 'text thinking thoughts'],
    ['compact', {}, 'text thinking thoughts'],
    ['tool_result', {}, 'text thinking thoughts compacting'],
  ])('after "%s" %j: %s', (kind, data, left) => {
    expect(flags(mergeEvents(busy, [event(2, kind, data)]))).toBe(left);
  });

  test('is not over because an older event is fetched again', () => {
    // Only newly added events may end something. If the whole page counted, the held text event 1
    // would wipe out "Hel".
    expect(mergeEvents(busy, [event(1, 'text'), event(2, 'mode')]).streaming).toBe('Hel');
  });

  test.each([
    ['text_delta', { text: 'lo' }, { streaming: 'Hello', thinking: false, thinkingText: '' }],
    ['thinking', { text: 'm' }, { thinking: true, thinkingText: 'Hmm' }],
    ['compact', { compact: { status: 'running' } }, { compacting: true }],
    [
      'task_progress',
      { task: { tool_id: 'h', description: 'Reads', last_tool: 'Read', tokens: 5, tools: 'two' } },
      { progress: { h: { doing: 'Reads', lastTool: 'Read', tokens: 5, tools: 0 } } },
    ],
  ])('"%s" passes by and leaves the list of events alone', (kind, data, change) => {
    // Number 0 marks an event that is never stored: it changes the state beside the list and can't
    // cause a gap. A count that is no number, like "two", is read as 0.
    expect(live(busy, event(0, kind, data))).toEqual({ log: { ...busy, ...change }, gap: false });
    expect(live(busy, event(0, kind, data)).log.events).toBe(busy.events);
  });

  // Each row stops at another check: a helper's event, a hidden one, a compact status other than
  // running, a task without a tool id, and a kind that has no passing effect.
  test.each([
    ['text_delta', { text: 'lo', parent: 'helper' }],
    ['text_delta', { text: 'lo', hidden: true }],
    ['compact', { compact: { status: 'done' } }],
    ['task_progress', { task: {} }],
    ['mode', {}],
  ])('"%s" %j changes nothing', (kind, data) => expect(live(busy, event(0, kind, data)).log).toBe(busy));
});

test('a live event is added when it is the next one, and tells when others are missing', () => {
  // The last number is 9, so 10 fits directly, 9 is a repeat, and 11 skips one: the log then stays
  // as it is and the caller is told to fetch.
  const log = logOf(event(8), event(9));
  expect(live(log, event(10)).log.events).toEqual([event(8), event(9), event(10)]);
  expect(live(log, event(9))).toEqual({ log, gap: false });
  expect(live(log, event(11))).toEqual({ log, gap: true });
});
