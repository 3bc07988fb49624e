import { testPull } from './github/test-pull';
import { mergeQuestion, orvaneMerge, pullRef } from './orvane/merge';
import type { OrvanePull } from './orvane/records';
import { projectPulls } from './project-pulls';

const kept = (fields: Partial<OrvanePull>): OrvanePull => ({
  id: 'kept',
  number: 12,
  title: 'Tides',
  state: 'open',
  updated_at: '2026-06-10T12:00:00Z',
  repo: '',
  head: 'tides',
  base: 'main',
  body: '',
  merged_sha: '',
  project_id: 'harbour',
  mine: true,
  ...fields,
});

const at = (hour: number) => `2026-06-10T${hour}:00:00Z`;
const orvane = [
  kept({ id: 'old', updated_at: at(10) }),
  kept({ id: 'same', author_id: 'ada' }),
  kept({ id: 'merged', state: 'merged' }),
];
const github = [
  testPull({ id: 'draft', draft: true }, { checks: { failed: 1, pending: 0, passed: 0, failing: [] } }),
  testPull({ id: 'new', updated_at: at(13) }),
  testPull({ id: 'elsewhere' }, { repository_id: 'api' }),
  testPull({ id: 'closed', state: 'closed', updated_at: at(14) }),
];

test.each([
  ['open', ['new Open', 'same Open', 'draft Draft', 'old Open']],
  ['done', ['closed Closed', 'merged Merged']],
] as const)('the list "%s" of a project, the newest first', (list, rows) =>
  expect(projectPulls(orvane, github, new Set(['web']), list).map(({ id, look }) => `${id} ${look.label}`)).toEqual(
    rows,
  ),
);

test.each([
  [{ state: 'merged' }, 'It is merged.'],
  [{ state: 'closed' }, 'It is closed. Reopen it to merge.'],
  [{ mine: false, thread_id: 't' }, 'Its author merges it, from their session.'],
  [{}, 'Its session was deleted, so nothing can push its branch.'],
  [{ thread_id: 't' }, undefined],
] as const)('a pull request of the hub with %j: %s', (fields, why) =>
  expect(orvaneMerge(kept(fields))).toEqual({ may: !why, why }),
);

test('its name, and the question before its merge', () => {
  expect([pullRef('HARB', 7), pullRef('', 7), pullRef(undefined, 7)]).toEqual(['HARB !7', '!7', '!7']);
  expect(mergeQuestion('$&', 'main')).toMatch(/^main on origin moves forward to \$&\. .* if main has moved on/);
});
