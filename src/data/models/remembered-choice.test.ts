/*
 * Saves a choice through a store held in memory, reads it back, and checks when `initialChoice`
 * keeps it or falls back to a section that can run. The store is shared by the whole module and
 * stays set between tests.
 */
import type { Machine } from '@/core/hub/machine';

import { builtInModels } from './catalogue';
import type { ModelSection } from './model-sections';
import { initialChoice, rememberChoice, rememberedChoice, setChoiceStore } from './remembered-choice';

const section = (provider: string, account = '', disabled = false) =>
  ({ id: `${provider}:${account}`, provider, account, disabled, models: builtInModels(provider) }) as ModelSection;

const laptop = { id: 'laptop' } as Machine;
/**
 * The first section is disabled, so the usual fallback is the second one, as `first` says.
 */
const sections = [section('claude', '.trial', true), section('claude', '.claude'), section('claude', '.work')];
const first = { provider: 'claude', account: '.claude', model: '', effort: '' };
const choice = { provider: 'claude', account: '.work', model: 'sonnet', effort: 'high' };

// Has to run before any test that calls `setChoiceStore`, as nothing here unsets the store.
test('without a store nothing is remembered', () => {
  rememberChoice('laptop', choice);
  expect(rememberedChoice('laptop')).toBeUndefined();
});

test.each([
  ['a model that is offered', choice, choice],
  ['the default model', { ...choice, model: '' }, { ...choice, model: '' }],
  ['a model that is gone', { ...choice, model: 'claude-opus-3' }, first],
  ['a login that is gone', { ...choice, account: '.old' }, first],
  ['a login that is signed out', { ...choice, account: '.trial' }, first],
])('a session starts after one with %s', (_case, last, expected) => {
  const items = new Map<string, string>();
  setChoiceStore({ getItem: (key) => items.get(key) ?? null, setItem: (key, value) => void items.set(key, value) });
  rememberChoice('laptop', last);
  expect([...items.keys()]).toEqual(['orvane.session-choice.laptop']);
  expect(initialChoice(laptop, sections)).toEqual(expected);
  // Choices are kept per machine, so `desk` does not see the one saved for `laptop`.
  expect(initialChoice({ ...laptop, id: 'desk' }, sections)).toEqual(first);
});

test('where nothing can run, the first place is chosen all the same', () => {
  // With no enabled section the first disabled one is taken; with no sections at all, Claude's
  // default login.
  expect(initialChoice(undefined, sections.slice(0, 1))).toEqual({ ...first, account: '.trial' });
  expect(initialChoice(undefined, [])).toEqual({ ...first, account: '' });
});

// `toString` is refused because the providers are looked up in a Map, which ignores inherited
// property names. The last text lacks three of the fields.
test.each(['', '{', '[]', '{"provider":"toString","account":"","model":"","effort":""}', '{"provider":"claude"}'])(
  'the kept text "%s" is no choice',
  (text) => {
    setChoiceStore({ getItem: () => text, setItem: () => {} });
    expect(rememberedChoice('laptop')).toBeUndefined();
  },
);
