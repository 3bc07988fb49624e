/*
 * Checks which keys accept or dismiss a suggested message, and which row is active when a list
 * opens.
 */
import { firstActive, nextPromptKey } from './keyboard-help';

const press = { key: 'Tab', shiftKey: false, ctrlKey: false, altKey: false, metaKey: false, isComposing: false };

// Each row changes a plain Tab press. Shift stops Tab from accepting but doesn't stop Escape from
// dismissing.
test.each([
  [{}, 'accept'],
  [{ key: 'Escape', shiftKey: true }, 'dismiss'],
  [{ shiftKey: true }, undefined],
  [{ isComposing: true }, undefined],
  [{ key: 'a' }, undefined],
])('%j on a suggested message', (changed, does) => {
  expect(nextPromptKey({ ...press, ...changed })).toBe(does);
});

test('Enter picks the exact match, else the first row', () => {
  const item = (key: string, exact = false) => ({ key, label: key, insert: key, exact });
  const groups = [
    { label: '', items: [item('a')] },
    { label: 'More', items: [item('b'), item('c', true)] },
  ];
  // The index runs on across the groups: a is 0, b is 1 and c, the exact match, is 2.
  expect(firstActive(groups)).toBe(2);
  expect(firstActive(groups.slice(0, 1))).toBe(0);
});
