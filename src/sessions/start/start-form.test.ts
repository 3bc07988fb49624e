import { createHub } from 'local-hub/create-hub';

import { deviceSections } from '@/data/models/model-sections';

import { alsoChoices, withAlso } from './also';
import { SEVERAL_FILES, startBlocked } from './start-body';
import type { Chosen, Known } from './start-form';
import { formBody, NOTHING_CHOSEN, startForm, workText } from './start-form';
import { defaultStartProject } from './start-project';

const company = createHub().companies[0]!;
const laptop = { ...company.machines[0]!, mine: true };
const known: Known = {
  projectId: 'harbour',
  device: { ...laptop, accounts: [] },
  catalogue: [],
  repositories: company.repositories.filter(({ project_ids }) => project_ids.includes('harbour')),
};
const PLAIN = {
  machine_id: laptop.id,
  project_id: 'harbour',
  scope: 'project',
  worktree: true,
  provider: 'claude',
  mode: 'auto',
  text: 'Go',
};

const issue = { id: 'i-7', ref: 'HARB-7', title: '' };
const haiku = { provider: 'claude', account: '', model: 'haiku', effort: '' };
const picks = new Map([
  ['harbour-api', { from: 'next', branch: 'salt-water', existing: true }],
  ['harbour-web', { from: 'old' }],
]);
const API = { scope: 'repository', repository_id: 'harbour-api' };
const API_BASE = { repository_id: 'harbour-api', from: 'next' };
const API_CONTINUED = { ...API_BASE, branch: 'salt-water', existing: true };

test.each<[string, Partial<Known>, Partial<Chosen>, object]>([
  ['nothing chosen', {}, {}, {}],
  ['an issue', { issue }, {}, { issue_id: 'i-7', branch: 'orvane/harb-7' }],
  ['a typed name over the issue’s', { issue }, { typedBranch: ' mine ' }, { issue_id: 'i-7', branch: 'mine' }],
  [
    'a continued branch',
    {},
    { scope: 'harbour-api', picks, typedBranch: 'mine' },
    { ...API, branches: [API_CONTINUED] },
  ],
  [
    'one of several repositories continued',
    {},
    { picks, typedBranch: 'mine' },
    { branch: 'mine', branches: [API_CONTINUED, { repository_id: 'harbour-web', from: 'old' }] },
  ],
  ['the folder itself', {}, { worktree: false, picks, typedBranch: 'mine' }, { worktree: false }],
  [
    'someone else’s device',
    { device: { ...known.device, mine: false } },
    { scope: 'harbour-api', worktree: false, picks, typedBranch: 'mine' },
    { ...API, branch: 'mine', branches: [API_BASE] },
  ],
  [
    'another model',
    {},
    { scope: 'harbour-api', worktree: false, picks, also: [haiku] },
    { ...API, branches: [API_BASE], also: [{ provider: 'claude', model: 'haiku' }] },
  ],
])('what the hub is told of %s', (_name, facts, chosen, body) => {
  const form = startForm({ ...known, ...facts }, { ...NOTHING_CHOSEN, ...chosen });
  expect(formBody(form, { text: 'Go', attachments: [] })).toStrictEqual({ ...PLAIN, ...body });
});

test.each<[string, Partial<Chosen>, string]>([
  ['in one of several repositories', { picks }, 'Named for you, salt-water · continues'],
  ['in the only one', { scope: 'harbour-api', picks, typedBranch: 'mine' }, 'salt-water · continues'],
  ['in none', { scope: 'harbour-web', picks, typedBranch: 'mine' }, 'mine'],
])('the form says that the session goes on with a branch %s', (_where, chosen, words) =>
  expect(workText(startForm(known, { ...NOTHING_CHOSEN, ...chosen }))).toBe(words),
);

test('of several repositories, the first that the device has offers its branches', () => {
  const facts = [{ repository_id: 'harbour-web', found: true, local: ['salt-water'], remote: [] }];
  expect(startForm({ ...known, facts }, NOTHING_CHOSEN).focused?.local).toEqual(['salt-water']);
});

test('files go with one session only', () => {
  const start = { text: 'Go', attachments: ['a'], also: [haiku] };
  expect([startBlocked(start, false), startBlocked({ ...start, also: [] }, false)]).toEqual([SEVERAL_FILES, null]);
});

test('the models to compare with are those that would not run already, three at most', () => {
  const main = { provider: 'claude', account: '.claude', model: '', effort: 'high' };
  const offer = alsoChoices(deviceSections(laptop), main, [{ ...haiku, account: '.claude' }]);
  const labels = offer.map(({ label }) => label);
  expect(labels.filter((label) => /Opus|Haiku|Auto|trial/.test(label))).toEqual([
    'Claude · Opus 5.5 (Private)',
    'Claude · Haiku 5.5 (Private)',
  ]);

  const agents = new Map([[laptop.id, haiku]]);
  expect(startForm(known, { ...NOTHING_CHOSEN, agents, also: [haiku] }).also).toEqual([]);

  const choices = offer.map(({ choice }) => choice);
  expect([choices[0]!, ...choices].reduce(withAlso, [])).toEqual(choices.slice(0, 3));
});

test.each([
  ['c', 'c'],
  ['gone', 'b'],
  [null, 'b'],
])('with the project %s remembered the form opens in %s', (remembered, id) => {
  const sessions = [
    { project_id: 'a', created_at: '', updated_at: '2026-03-02T11:00:00+02:00' },
    { project_id: 'b', created_at: '2026-03-02T10:00:00Z', updated_at: '' },
    { project_id: 'forbidden', created_at: '', updated_at: '2026-03-03T10:00:00Z' },
  ];
  expect(defaultStartProject([{ id: 'a' }, { id: 'b' }, { id: 'c' }], remembered, sessions)).toEqual({ id });
});
