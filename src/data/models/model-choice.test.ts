/*
 * Checks how a stored choice, which may be empty, an alias or a full id, is matched to the options
 * on offer, and which efforts and words follow from it. The sample options differ in just the
 * fields that decide this: whether efforts are given, whether the default is a guess, and whether
 * an empty value names a model.
 */
import type { ModelOption } from '@/core/hub/machine';

import { chosenModelLabel, defaultEffortOf, effortsOf, isChosen, pickerLabel } from './model-choice';
import { effortLevels } from './web-page/model-choice';

const opus: ModelOption = {
  value: 'opus',
  model: 'claude-opus-5-5',
  label: 'Opus',
  efforts: ['low', 'high'],
  default: true,
  guessed: true,
  defaultEffort: 'high',
};
/**
 * An empty list of efforts is an answer: this model has none.
 */
const plain: ModelOption = { value: 'plain', label: 'Plain', efforts: [] };
/**
 * Without the field nothing is known, so the efforts of the first option are used.
 */
const silent: ModelOption = { value: 'silent', label: 'Silent' };
const aliases = [opus, plain, silent];

const auto: ModelOption = { value: '', label: 'Auto', efforts: ['low'], default: true };
const gpt: ModelOption = { value: '', model: 'gpt-6', label: 'GPT 6', default: true };
const other: ModelOption = { value: 'gpt-5', model: 'gpt-5', label: 'GPT 5', efforts: ['max'] };

// Only the list of efforts is borrowed from the first option, never its usual effort. That is why
// silent gets low and high from Opus, but an empty default.
test.each([
  ['a model', aliases, 'plain', [], ''],
  ['the default', aliases, '', ['low', 'high'], 'high'],
  ['a model that does not say', aliases, 'silent', ['low', 'high'], ''],
  ['a model that is not offered', aliases, 'claude-opus-4-6', ['low', 'high'], ''],
  ['the agent’s own choice', [other, auto], '', ['low'], ''],
  ['no models', [], '', [], ''],
])('the efforts of %s', (_which, options, value, efforts, usual) => {
  expect(effortsOf(options, value)).toEqual(efforts);
  expect(defaultEffortOf(options, value)).toBe(usual);
});

// Auto has no known default effort, so the empty one is offered while it is chosen, or when the
// last argument asks for it. Opus uses high by default, which is already in its list.
test('an empty effort is offered where the agent’s default is not one of the others', () => {
  expect(effortLevels([auto], '', '')).toEqual(['', 'low']);
  expect(effortLevels([auto], '', 'low')).toEqual(['low']);
  expect(effortLevels([auto], '', 'low', true)).toEqual(['', 'low']);
  expect(effortLevels(aliases, '', '')).toEqual(['low', 'high']);
  expect(effortLevels(aliases, 'plain', '')).toEqual([]);
});

// An exact value wins over a default or a matching model. A full id is otherwise matched only to
// the option with an empty value, so the id behind the alias opus selects nothing.
test.each([
  ['its value', aliases, 'plain', plain],
  ['the default', aliases, '', opus],
  ['the empty value, whatever is the default', [auto, { ...other, default: true }], '', auto],
  ['the full id of the default', [gpt, other], 'gpt-6', gpt],
  ['an id that has an option of its own', [{ ...gpt, model: 'gpt-5' }, other], 'gpt-5', other],
  ['an unknown id', aliases, 'claude-opus-5-5', undefined],
])('the option that shows %s', (_what, options, value, shown) => {
  // Filtering the whole list also proves that no second option is marked.
  expect(options.filter((option) => isChosen(options, option, value))).toEqual(shown ? [shown] : []);
});

// A running model replaces only a guessed default. When no option is the default, the model of the
// empty option goes before the running one: gpt-6 is named, although gpt-5 runs.
test.each([
  ['its option’s name', aliases, 'plain', undefined, 'Plain'],
  ['its own name', aliases, 'claude-opus-4-6', undefined, 'Opus 4.6'],
  ['the default’s name', aliases, '', undefined, 'Opus'],
  ['what runs instead of a guess', aliases, '', 'claude-haiku-5-5', 'Haiku 5.5'],
  ['what runs, as its option calls it', aliases, '', 'claude-opus-5-5', 'Opus'],
  ['the sure default, whatever runs', [auto], '', 'gpt-5', 'Auto'],
  ['the model that the default stands for', [{ ...gpt, default: false }, other], '', 'gpt-5', 'gpt-6'],
  ['nothing known', [other], '', undefined, 'Default'],
])('a chosen model is called by %s', (_what, options, value, running, label) => {
  expect(chosenModelLabel(options, value, running)).toBe(label);
});

// An effort is left out when it is empty or the model has none. An effort without a label is shown
// as it is.
test.each<[Parameters<typeof pickerLabel>, string]>([
  [['Work', 'Opus', 'xhigh', ['xhigh']], 'Work · Opus · Extra high'],
  [['', 'Opus', 'high', []], 'Opus'],
  [['Work', 'Opus', '', ['high']], 'Work · Opus'],
  [['', '', 'odd', ['odd']], 'odd'],
])('the words for %j', (parts, words) => expect(pickerLabel(...parts)).toBe(words));
