/*
 * Checks how ids of models become names, and how the options that a machine reports become the
 * list that people see. The cases follow one path: a reported default is resolved first, then each
 * option gets its default effort, and a model known to run may replace a guessed default. The
 * built-in list is checked as the fallback for when nothing is reported.
 */
import type { ModelOption } from '@/core/hub/machine';

import { modelLabel, reportedModels, STATIC_MODELS } from './catalogue';
import { modelOptions, withRunning } from './web-page/catalogue';
import { modelName } from './model-name';

const option = (value: string, more: Partial<ModelOption> = {}): ModelOption => ({ value, label: value, ...more });

test.each([
  ['claude-opus-4-6', 'Opus 4.6'],
  ['claude-sonnet-4-5-20250929', 'Sonnet 4.5'],
  ['claude-sonnet-4-20250514', 'Sonnet 4'],
  ['claude-opus-5-5[1m]', 'Opus 5.5'],
  ['gemini-2.5-flash-lite-preview', 'Gemini 2.5 Flash-Lite Preview'],
  ['gemini-3-pro-preview-customtools', 'Gemini 3 Pro Preview'],
  ['gemini-4-neon-high', 'Gemini 4 Neon'],
  ['flash-lite', 'Flash-Lite'],
  ['gpt-5.2-codex', 'gpt-5.2-codex'],
])('the model %s is called "%s"', (id, name) => expect(modelName(id)).toBe(name));

// An alias is found in the built-in list by its value, while a full id has no option there and is
// named from its parts.
test('a model that was chosen by its alias', () => {
  expect(modelLabel('gemini', 'pro')).toBe('Pro');
  expect(modelLabel('claude', 'claude-opus-4-6')).toBe('Opus 4.6');
  // A provider named like a built-in object method must find no models, which the lookup in a Map
  // ensures.
  expect(modelLabel('toString', 'some-model')).toBe('Some-Model');
});

test('built-in models know what their agents do without a chosen effort', () => {
  const efforts = [...STATIC_MODELS.values()].flat().map(({ label, defaultEffort }) => [label, defaultEffort]);
  // Options without a known default effort are filtered out, so the Antigravity and Gemini models
  // do not appear here.
  expect(efforts.filter(([, effort]) => effort)).toEqual([
    ['Opus 5.5', 'medium'],
    ['Sonnet 5.5', 'high'],
    ['Haiku 5.5', 'medium'],
    ['Fable 5.2', 'medium'],
    ['As configured', 'medium'],
  ]);
});

// The date and the brackets are cut off before the lookup, and all ids that begin with
// claude-fable-5 share one entry. The effort found counts only if the option offers it: xhigh is
// dropped when the efforts are low and high.
test.each([
  ['claude-opus-4-7-20260101', ['high', 'xhigh'], 'xhigh'],
  ['claude-fable-5-7[1m]', ['medium'], 'medium'],
  ['claude-opus-4-7', ['low', 'high'], undefined],
  ['claude-opus-4-7', undefined, undefined],
  ['gpt-6', ['medium'], undefined],
])('the default effort of %s with the efforts %j is %s', (model, efforts, effort) => {
  expect(reportedModels([option('x', { model, efforts })])[0]?.defaultEffort).toBe(effort);
});

test.each<[string, ModelOption[], Partial<ModelOption>[]]>([
  ['nothing without a default', [option('a')], [option('a')]],
  ['the agent’s own choice', [option('', { label: 'Default' })], [{ value: '', label: 'Auto', default: true }]],
  ['its own words for that', [option('', { label: 'Any' })], [{ value: '', label: 'Any', default: true }]],
  [
    'the option for the same model',
    [option('', { model: 'm' }), option('m', { model: 'm' })],
    [{ value: 'm', label: 'm', default: true }],
  ],
  [
    'the name of a model that no other option has',
    [option('', { model: 'claude-opus-4-6', label: 'Default', description: 'Opus 4.6 · Strong' }), option('b')],
    [{ value: '', label: 'Opus 4.6', description: 'Strong', default: true }, { value: 'b' }],
  ],
])('a reported default becomes %s', (_what, reported, shown) => {
  const models = reportedModels(reported);
  expect(models).toHaveLength(shown.length);
  // A partial match, because each option also carries a defaultEffort field that is undefined in
  // these cases.
  expect(models).toMatchObject(shown);
});

test('a list as a command line prints it is named and put in order', () => {
  const list = [option('claude-opus-4-6'), option('opus', { label: 'Opus (recommended)' }), option('')];
  // The full id comes first in the input but last here, and the alias loses its remark in
  // brackets.
  expect(modelOptions('claude', list).map(({ label }) => label)).toEqual(['Opus', '', 'Opus 4.6']);
  expect(modelOptions('claude')).toBe(STATIC_MODELS.get('claude'));
});

test('a model that is known to run takes the place of a guess', () => {
  const guess = option('a', { model: 'a', default: true, guessed: true });
  const other = option('b', { model: 'b' });
  const options = [guess, other];
  // Both marks move together, so the running model becomes the default but still counts as a
  // guess.
  expect(withRunning(options, 'b')).toEqual([option('a', { model: 'a' }), { ...other, default: true, guessed: true }]);
  // Nothing known to run, the default itself, or a model without an option: each returns the same
  // array, not a copy.
  for (const running of [undefined, 'a', 'c']) expect(withRunning(options, running)).toBe(options);
  // A default that is not a guess stays, whatever runs.
  const sure = [{ ...guess, guessed: false }, other];
  expect(withRunning(sure, 'b')).toBe(sure);
});
