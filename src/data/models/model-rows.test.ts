/*
 * Checks the model picker on the sample machines: which rows a view, a search or the stars give,
 * what a tap on a login does, and how the hub's catalogue is merged in. The laptop has two Claude
 * logins that can run and one that cannot, so most cases turn on which login a model is listed
 * under and which logins are passed over.
 */
import { sampleMachines } from 'local-hub/sample/machines';
import { TIDEWATER } from 'local-hub/sample/people';

import { openingView, STARRED_VIEW, viewRows } from './model-rows';
import { deviceSections } from './model-sections';
import { anyNew, placeName, railClick, withCatalog } from './places';
import type { CatalogModel } from './records';

const { machines } = sampleMachines({ id: TIDEWATER, name: '', now: new Date() });
const placesOf = (id: string) => deviceSections({ ...machines.find((machine) => machine.id === id)!, mine: true });
const laptop = placesOf('m-mara-laptop');
const [WORK, PRIVATE, SIGNED_OUT] = ['claude:.claude', 'claude:.claude-private', 'claude:.claude-trial'];

// A search ignores the view and looks in each usable login. The agent's own default has an empty
// value and is never found. A query of blanks counts as none, so the stars are shown, and Haiku
// goes under the current login although another one offers it too.
test.each([
  ['a search, in every login that can run', WORK, [], 'haik', [`${WORK} haiku`, `${PRIVATE} haiku`]],
  ['a search for a login', WORK, [], 'private haiku', [`${PRIVATE} haiku`]],
  ['a search, without the agent’s own default', WORK, [], 'antigravity auto', []],
  ['stars, under the current login', STARRED_VIEW, ['gemini:pro', 'claude:haiku'], ' ', [`${PRIVATE} haiku`]],
])('the list of %s', (_name, view, favourites, query, listed) => {
  const rows = viewRows(laptop, view, PRIVATE, favourites, query);
  expect(rows.map(({ section, option }) => `${section.id} ${option.value}`)).toEqual(listed);
});

// A hyphen in the value marks a dated model, so flash-lite counts as one. Antigravity is exempt,
// as its plain names have hyphens.
test.each([
  ['gemini:', ['flash-lite']],
  ['antigravity:', []],
])('dated models of %s', (view, dated) => {
  const rows = viewRows(laptop, view, WORK, [], '');
  expect(rows.filter((row) => row.dated).map(({ option }) => option.value)).toEqual(dated);
});

test('it opens on the stars only when one of them can run', () => {
  // This star has no usable login here, so the picker opens on the current login instead of an
  // empty list.
  expect(openingView(laptop, WORK, ['gemini:pro'])).toBe(WORK);
  expect(openingView(laptop, WORK, ['gemini:pro', 'claude:opus'])).toBe(STARRED_VIEW);
});

test('only another working login of the same provider is chosen by its chip', () => {
  // In order: another working login, the current one, one that cannot run, another provider, and
  // the stars.
  const taps = [PRIVATE, WORK, SIGNED_OUT, 'codex:', STARRED_VIEW].map((id) => railClick(laptop, WORK, id));
  expect(taps).toEqual(['switch', 'view', 'view', 'view', 'view']);
});

test('a login without a label goes by its folder only beside others', () => {
  const alone = placesOf('m-jonas');
  expect([placeName(alone[0]!, alone), placeName(laptop[2]!, laptop)]).toEqual(['Claude', '~/.claude-trial']);
});

test('the hub’s models join the login that they are of, each once', () => {
  const entry = {
    machine_id: 'm',
    provider: 'claude',
    account: '',
    label: '',
    description: '',
    efforts: [],
    new: false,
  };
  // The second and third entries name the same model, once without an account and once with it.
  // The last one belongs to another machine and must be dropped.
  const catalogue: CatalogModel[] = [
    { ...entry, value: 'opus', new: true },
    { ...entry, value: 'opus-4' },
    { ...entry, value: 'opus-4', account: '.claude' },
    { ...entry, value: 'elsewhere', machine_id: 'other' },
  ];
  const [work, other] = withCatalog(laptop, catalogue, 'm');
  // Skips the models that the login had before, which leaves only what was added.
  expect(work!.models.slice(laptop[0]!.models.length).map(({ label }) => label)).toEqual(['opus-4']);
  // The known model keeps its own label and only gains the mark for new.
  expect(work!.models[0]).toMatchObject({ label: 'Opus 5.5', isNew: true });
  // The second Claude login stays without news: an entry with no account does not reach every
  // login of the provider.
  expect([anyNew([work!]), anyNew([other!])]).toEqual([true, false]);
});
