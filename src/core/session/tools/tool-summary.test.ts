/*
 * Pins what `summarizeTool` gives for a call, along with the helpers for paths and plans. The
 * large table compares only the fields that a case names and uses `/w/` as the working folder, so
 * paths under it come out short. The platform tool is compared as a whole, so an extra field there
 * fails.
 */
import { planOf, planTitle, relativeTo, summarizeTool } from './tool-summary';

const del = (text: string) => ({ kind: 'del', text });
const add = (text: string) => ({ kind: 'add', text });

// An empty file has no lines, while a file of one line break has one empty line. A broken entry,
// such as the 7 in `edits` or the null in `changes`, is passed over. `constructor` and the unknown
// platform name both end in the fallback, which shows the raw name and the whole input.
test.each([
  ['Bash', { command: 'ls -la' }, { verb: 'Ran', target: 'ls -la', command: 'ls -la' }],
  ['command', { command: 7 }, { target: '', command: '' }],
  ['Read', { file_path: '/w/src/a.ts' }, { verb: 'Read', icon: 'file', target: 'src/a.ts' }],
  ['Write', { file_path: '/w/a', content: '' }, { target: 'a', edit: { lines: [] } }],
  ['Write', { content: '\n' }, { edit: { lines: [add('')] } }],
  ['Edit', { old_string: 'a\nb\n', new_string: 'c' }, { edit: { lines: [del('a'), del('b'), add('c')] } }],
  [
    'MultiEdit',
    { edits: [{ old_string: 'a' }, 7, { new_string: 'b\n\n' }] },
    { edit: { lines: [del('a'), add('b'), add('')] } },
  ],
  ['MultiEdit', { edits: 'none' }, { edit: { lines: [] } }],
  ['TaskUpdate', { taskId: '3', status: 'completed' }, { target: '#3: done' }],
  ['TaskUpdate', { taskId: '3' }, { target: '#3' }],
  ['TaskUpdate', { taskId: '3', status: 'blocked' }, { target: '#3: blocked' }],
  [
    'ToolSearch',
    { query: 'select:mcp__orvane__session_read, Read' },
    { verb: 'Loaded tools', target: 'session_read, Read' },
  ],
  ['ToolSearch', { query: 'select:mcp__my_server__do__it' }, { target: 'do__it' }],
  ['ToolSearch', { query: 'Select:x' }, { verb: 'Looked for tools for', target: 'Select:x' }],
  ['file_change', { changes: [{ path: '/w/a' }, null, { path: '' }, { path: '/x/b' }] }, { target: 'a, /x/b' }],
  ['constructor', {}, { verb: 'constructor', ask: 'use constructor', target: '', args: '{}' }],
  [
    'mcp__orvane__unknown',
    { n: 1, list: ['a', 2] },
    {
      verb: 'mcp__orvane__unknown',
      target: 'n: 1, list: ["a",2]',
      args: '{\n  "n": 1,\n  "list": [\n    "a",\n    2\n  ]\n}',
    },
  ],
])('%s of %j', (tool, input, shown) => expect(summarizeTool(tool, input, '/w/')).toMatchObject(shown));

test('a platform tool keeps its name and input beside its words', () => {
  // The blanks around the id are gone from `target` and `ref` but stay in `args`, which shows the
  // input as received.
  expect(summarizeTool('orvane.session_read', { id: ' t-1 ' })).toEqual({
    icon: 'messages',
    verb: 'Read session',
    doing: 'Reading session',
    ask: 'read session',
    chip: 'Reading another session',
    target: 't-1',
    ref: { kind: 'session', ref: 't-1' },
    args: '{\n  "id": " t-1 "\n}',
    raw: 'orvane.session_read',
  });
});

// `/wx/a` merely begins with the same letters as `/w`, and the root folder shortens nothing.
test.each([
  ['/w/src/a', '/w//', 'src/a'],
  ['/w', '/w', '/w'],
  ['/wx/a', '/w', '/wx/a'],
  ['/w/a', '/', '/w/a'],
])('%s seen from %s', (path, dir, seen) => expect(relativeTo(path, dir)).toBe(seen));

// A heading wins over prose that comes before it, and the first heading over a later one.
test.each([
  ['Some prose\n ## A *bold* `plan` \n# Later', 'A bold plan'],
  ['\n  First line\nsecond', 'First line'],
  [' \n\n', ''],
])('the title of the plan %j', (text, title) => expect(planTitle(text)).toBe(title));

test('only a plan call has a plan', () => {
  // A plan call without a plan gives an empty text, which stays distinct from the undefined of
  // another tool.
  expect([planOf('ExitPlanMode', { plan: 'x' }), planOf('ExitPlanMode', {}), planOf('Bash', { plan: 'x' })]).toEqual([
    'x',
    '',
    undefined,
  ]);
});
