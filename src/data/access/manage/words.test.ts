/*
 * Checks how decisions about access are put into words and how the catalogue is searched. The
 * table merges partial decisions into one default decision and knows the name of a single project,
 * so named and unnamed places are both covered. The second test passes one small catalogue through
 * the grouping, with and without its optional arguments.
 */
import type { AccessDecision } from './records';
import { explainDecision, groupByArea } from './words';

const role = { name: 'Viewer' };
const mobile = { level: 'project', scope_id: 'm' } as const;

// Fields that a row leaves out are filled in by the call below: an empty source, and allowed true.
// Only "m" has a name, so the id "r" reads "this repository" and a project without an id reads
// "this project". The source "moon" matches no case, so there are no words.
test.each<[Partial<AccessDecision>, string | undefined]>([
  [{ source: 'owner' }, 'Owners hold every permission'],
  [{ source: 'override' }, 'Allowed for them company-wide'],
  [{ source: 'override', allowed: false, ...mobile }, 'Denied for them in Mobile'],
  [{ source: 'team', ...mobile }, 'On the team in Mobile, with no project role of their own'],
  [{ source: 'role', role }, 'Viewer role'],
  [{ source: 'role', role, allowed: false, ...mobile }, "Viewer role in Mobile doesn't include it"],
  [{ source: 'role', role, allowed: false, level: 'project' }, "Viewer role in this project doesn't include it"],
  [{ source: 'role', level: 'repository', scope_id: 'r' }, 'Their role in this repository'],
  [{ source: 'moon' }, undefined],
])('%j reads "%s"', (decision, words) =>
  expect(explainDecision({ source: '', allowed: true, ...decision }, new Map([['m', 'Mobile']]))).toBe(words),
);

test('permissions are searched for by all their words, and grouped by area', () => {
  const permission = (name: string, label: string, area: string) => ({ name, label, description: '', area });
  const start = permission('session.start', 'Start a session', 'work');
  const create = permission('issue.create', 'Make an issue', 'work');
  const pair = permission('machine.pair', 'Pair a computer', 'devices');
  const catalog = {
    areas: ['devices', 'work'].map((name) => ({ name, label: name })),
    permissions: [start, pair, create],
  };
  // Spreading the arguments lets a bare call use the real defaults, an empty text and a filter
  // that keeps everything.
  const found = (...search: [text?: string, keep?: () => boolean]) =>
    groupByArea(catalog, ...search).map(({ name, permissions }) => [name, ...permissions]);
  expect(found()).toEqual([
    ['devices', pair],
    ['work', start, create],
  ]);
  // The text is not trimmed before it is split, so the outer spaces give empty words. These match
  // any permission, which leaves "start" and "session" to decide.
  expect(found('  Start SESSION ')).toEqual([['work', start]]);
  expect(found('', () => false)).toEqual([]);
});
