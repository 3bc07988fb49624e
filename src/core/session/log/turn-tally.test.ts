/*
 * Checks what is counted for a turn, namely its seconds, edited files, cost and tokens, and which
 * message in a log counts as its start.
 */
import { event } from './test-event';
import { editedPaths, TurnTally, turnStartedAt, turnUsed } from './turn-tally';

test('a turn counts each edited file once, and the next one starts from nothing', () => {
  const tally = new TurnTally();
  tally.start('2026-01-05T10:00:00Z');
  tally.tool('Edit', { file_path: '/a' });
  tally.tool('Write', { file_path: '/a' });
  // Only "/b" has a usable path here; with "/a", edited twice, that makes 2 files.
  tally.tool('file_change', { changes: [{ path: '/b' }, null, { path: 7 }] });
  const end = { type: 'turn', key: '9', at: '2026-01-05T10:01:05Z' };
  expect(tally.end('9', end.at, {})).toEqual({ ...end, seconds: 65, files: 2 });
  // Ending a turn also clears its start, so the second end has no seconds, and a cost of 0 is left
  // out.
  expect(tally.end('9', end.at, { cost_usd: 0 })).toEqual({ ...end, files: 0 });
});

test.each([
  ['NotebookEdit', { notebook_path: '/n' }, ['/n']],
  ['MultiEdit', {}, []],
  ['Read', { file_path: '/a' }, []],
])('%s %j edits %j', (tool, input, paths) => expect(editedPaths(tool, input)).toEqual(paths));

// Listed models replace the totals beside them: the 9 is ignored, and 0.1 + 0.2 is rounded to 0.3.
// An empty list falls back to the totals, where the text "1" counts as 0.
test.each([
  [
    { cost_usd: 0.5, usage: { input_tokens: 1, output_tokens: 2, cache_read_tokens: 'x' } },
    { cost: 0.5, tokens: 3 },
  ],
  [
    { cost_usd: 9, models: [{ cost_usd: 0.1, usage: { cache_creation_tokens: 4 } }, { cost_usd: 0.2 }, null] },
    { cost: 0.3, tokens: 4 },
  ],
  [
    { cost_usd: '1', models: [] },
    { cost: 0, tokens: 0 },
  ],
])('%j used %j', (data, used) => expect(turnUsed(data)).toEqual(used));

test('a turn starts with a message that is no steer', () => {
  // The search runs from the end and passes over the plain text, the hidden message and the steer.
  const events = [
    event(1, 'message'),
    event(2, 'message', { steer: 's' }),
    event(3, 'message', { hidden: true }),
    event(4),
  ];
  expect(turnStartedAt(events)).toBe(event(1).at);
  expect(turnStartedAt([])).toBeUndefined();
});
