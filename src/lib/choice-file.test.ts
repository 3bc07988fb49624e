/*
 * Checks the store of choices against real documents: what it writes, what it makes of a damaged
 * file, and how it works without any file.
 */
import * as documents from '@/platform/documents';

import { fileChoiceStore } from './choice-file';

const NAME = 'choices.json';
/**
 * Taken here, before the last test replaces both on the module, so these names keep the real
 * functions.
 */
const { readDocument, writeDocument } = documents;
/**
 * Each call makes a store that has read nothing yet, as after a restart of the app.
 */
const open = () => fileChoiceStore(NAME);

test('choices outlast the app', () => {
  const store = open();
  expect(store.getItem('project')).toBeNull();
  store.setItem('project', 'harbour');
  store.setItem('choice', '{"model":"opus"}');
  expect(readDocument(NAME)).toBe('{"project":"harbour","choice":"{\\"model\\":\\"opus\\"}"}');
  expect(open().getItem('choice')).toBe('{"model":"opus"}');
});

// The key "0" is asked for because `["a"]` has an entry of that name, which must not pass for a
// choice.
test.each(['["a"]', 'null', '3', '{"a":'])('the file %s counts as empty, and is kept', (text) => {
  writeDocument(NAME, text);
  const store = open();
  expect(store.getItem('0')).toBeNull();
  store.setItem('a', 'x');
  expect([readDocument(NAME), readDocument(`${NAME}.unreadable`)]).toEqual(['{"a":"x"}', text]);
});

// The number is dropped on reading, so the next write removes it from the file. An empty text
// stays.
test('only texts are kept', () => {
  writeDocument(NAME, '{"a":"x","b":2}');
  const store = open();
  expect([store.getItem('a'), store.getItem('b'), store.getItem('toString')]).toEqual(['x', null, null]);
  store.setItem('c', '');
  expect(readDocument(NAME)).toBe('{"a":"x","c":""}');
});

test('without a file a choice holds until the app ends', () => {
  const noFolder = () => {
    throw new Error('No document folder.');
  };
  jest.spyOn(documents, 'readDocument').mockImplementation(noFolder);
  jest.spyOn(documents, 'writeDocument').mockImplementation(noFolder);
  const store = open();
  store.setItem('a', 'x');
  expect(store.getItem('a')).toBe('x');
});
