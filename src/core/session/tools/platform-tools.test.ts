/*
 * Checks how a call to one of the platform's own tools is recognised by name and put into words.
 * Tables of inputs pin the exact words for chosen tools, while a loop over `ORVANE_TOOLS` makes
 * sure that each row yields a full set of them. The remaining tests cover the clauses that sum up
 * several calls, the label of a running call and the matching of a typed session id.
 */
import type { LogItem } from '@/core/session/log/log-item';
import { pullNumberOf, shortLine } from './platform-tool-row';
import { ORVANE_TOOLS } from './platform-tool-table';
import { orvaneClause, orvaneToolName, summarizeOrvane } from './platform-tools';
import { matchesSession, workingLabel } from '@/core/session/web-page/platform-tools';

// Names match exactly: a capital letter or a leading blank is enough to miss. `constructor` guards
// the own-key check, since a plain lookup would find what objects inherit.
test.each([
  ['mcp__orvane__sessions', 'sessions'],
  ['orvane.sessions', 'sessions'],
  ['orvane.Sessions', undefined],
  [' orvane.sessions', undefined],
  ['mcp__other__sessions', undefined],
  ['orvane.constructor', undefined],
])('the call %s', (name, key) => expect(orvaneToolName(name)).toBe(key));

// Only the fields listed in a case are compared, so a row may return more. The type of a value
// matters: `on: 'no'` still counts as watching while `false` stops it, and the number 12 gives
// `!12` while the text '12' gives an empty target. A channel given beside `reply_to` decides the
// words.
test.each([
  ['post_message', { reply_to: 'm' }, { verb: 'Replied in a chat thread', target: '' }],
  [
    'post_message',
    { reply_to: 'm', channel: '#ops', project: 'app' },
    { verb: 'Posted in', target: '#ops', ref: { kind: 'channel', project: 'APP', name: 'ops' } },
  ],
  [
    'read_channel',
    { channel: '#', channel_id: 'c1' },
    { target: 'a channel', ref: { kind: 'channel', name: '', id: 'c1' } },
  ],
  ['read_channel', { channel: '##x' }, { target: '##x' }],
  ['session_handoff', {}, { verb: 'Asked to move this session to another device' }],
  ['session_start', { text: 'Do it\nnow' }, { target: '«Do it»', body: 'Do it\nnow' }],
  ['recall', { query: 'tests', id: '7' }, { verb: 'Recalled project memory about', target: '"tests"' }],
  ['recall', { id: '7' }, { verb: 'Recalled project memory', target: '7' }],
  ['list_issues', { project: 'app', query: 'slow' }, { target: 'APP "slow"' }],
  ['milestone_save', { project: 'app', name: 'Old', rename: 'New' }, { target: 'APP · New' }],
  ['repo_compare', {}, { target: '…' }],
  ['pr_watch', { ref: 'a/b#1', on: 'no' }, { verb: 'Watched pull request', ref: { kind: 'pull', ref: 'a/b#1' } }],
  ['pr_watch', { on: false }, { verb: 'Stopped watching pull request' }],
  ['pr_close', { reopen: 'true' }, { verb: 'Closed pull request' }],
  ['pr_auto_merge', { cancel: true }, { doing: 'Turning off Merge when ready on pull request' }],
  ['orvane_pr_read', { number: 12 }, { target: '!12' }],
  ['orvane_pr_read', { number: '12' }, { target: '' }],
  ['calendar', { from: ' ' }, { target: 'today' }],
  ['device_tap', { device: 'Pixel', computer: 'desk' }, { target: 'Pixel on desk' }],
  [
    'remote_exec',
    { command: 'make\ntest', cwd: '/w' },
    { verb: 'Ran on a linked device:', target: 'make', body: 'cd /w\nmake\ntest' },
  ],
  ['remote_write_file', {}, { body: '\n\n' }],
  [
    'remote_unshare_port',
    { port: '80', device: 'pi' },
    { verb: 'Stopped sharing port 80 of pi', doing: 'Stopping port 80 of pi' },
  ],
])('%s of %j', (key, input, shown) => expect(summarizeOrvane(`orvane.${key}`, input)).toMatchObject(shown));

// A number in the second line is not taken, nor one with a letter stuck to it.
test.each([
  ['Opened pull request !12.\nmore', 12],
  ['Done.\npull request !12', undefined],
  ['pull request !12a', undefined],
])('an opened pull request shows its number from %j', (result, number) => {
  expect(pullNumberOf(result)).toBe(number);
  const shown = summarizeOrvane('orvane.pr_open', { title: 'Fix' }, result);
  expect(shown?.target).toBe(number ? `!${number} «Fix»` : '«Fix»');
});

// Sixty characters fit whole. The 61 of the last case become 59 and an ellipsis, which is 60
// again.
test.each([
  ['\n \n first \nsecond', 'first'],
  ['x'.repeat(60), 'x'.repeat(60)],
  [`${'x'.repeat(59)} y`, `${'x'.repeat(59)}…`],
])('the short line of %j', (text, line) => expect(shortLine(text)).toBe(line));

test('every one of the 128 tools has its words, whatever the input', () => {
  const keys = Object.keys(ORVANE_TOOLS);
  expect(keys).toHaveLength(128);
  for (const key of keys) {
    // `body` and `ref` are taken out because they appear only when a row has them for this input.
    // The `{}` makes a missing row fail the count below with 0 keys.
    const { body: _body, ref: _ref, ...words } = summarizeOrvane(`orvane.${key}`, { id: null, project: 7 }) ?? {};
    expect(Object.keys(words)).toHaveLength(6);
    // A key that holds undefined still counts above, so the values are checked too: `doing` and
    // `chip` are optional in the type.
    expect(Object.values(words).every((word) => typeof word === 'string')).toBe(true);
  }
});

test('calls are summed up in phrases', () => {
  const clause = (key: string) => orvaneClause(`orvane.${key}`);
  expect(clause('session_rename')?.key).toBe(clause('session_configure')?.key);
  expect(clause('session_rename')?.counts?.({ id: ' t-1' })).toBe('t-1');
  expect(clause('automation_create')?.key).toBe('automation');
  expect(clause('read_channel')?.counts?.({ channel: 'ops' })).toBe('/ops/');
  expect([0, 1, 3].map((count) => clause('forget')?.say(count))).toEqual([
    'retired 0 memories',
    'retired 1 memory',
    'retired 3 memories',
  ]);
  // This clause counts how often the tool was called, so it has no plural noun as the one above
  // does.
  expect([1, 2].map((count) => clause('sessions')?.say(count))).toEqual([
    'listed sessions once',
    'listed sessions 2 times',
  ]);
});

test('the running platform tool has a label', () => {
  const call = (tool: string, result?: object) => ({ type: 'tool', tool, result }) as LogItem;
  expect(workingLabel([call('orvane.deploy')])).toBe('Deploying');
  // The finished call at the end leaves no label, although the deploy before it has no result.
  expect(workingLabel([call('orvane.deploy'), call('orvane.sessions', {})])).toBeUndefined();
  expect(workingLabel([call('Bash')])).toBeUndefined();
});

// Letter case is ignored but hyphens count: with all hyphens dropped, `2c-3d` and `0a1b2c` would
// both be part of the id.
test.each([
  ['0a1b-2C3D', ' 2c-3d ', false],
  ['0a1b-2C3D', '1b-2c3d', true],
  ['0a1b-2C3D', '0a1b2c', false],
])('session %s typed as %j', (id, typed, matches) => expect(matchesSession(id, typed)).toBe(matches));
