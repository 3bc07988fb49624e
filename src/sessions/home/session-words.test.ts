import { plainThread } from 'local-hub/sample/sessions';

import type { Thread } from '@/core/session/thread';

import { sessionWhere } from './session-words';

test.each<[Partial<Thread>, string]>([
  [{ state: 'waiting' }, 'Waiting for you'],
  [{ state: 'idle', background_jobs: 1, todos: { done: 1, total: 2 } }, 'Waiting for its background job'],
  [{ state: 'working', background_jobs: 1, todos: { done: 0, total: 0 } }, 'Working'],
  [{ state: 'working', todos: { done: 3, total: 5, doing: 'Run tests' } }, '4/5 · Run tests'],
  [{ state: 'working', todos: { done: 5, total: 5, doing: 'Run tests' } }, '5/5 · Run tests'],
  [{ state: 'idle', todos: { done: 3, total: 5 } }, '3/5 · Idle'],
])('where %j is', (fields, words) => expect(sessionWhere(plainThread('t', fields))).toBe(words));

test.each<[Partial<Thread>, string]>([
  [{ state: 'working', todos: { done: 3, total: 5, doing: 'Run tests' } }, 'Run tests'],
  [{ state: 'working', todos: { done: 5, total: 5 } }, 'Working'],
])('where %j is, beside its count', (fields, words) =>
  expect(sessionWhere(plainThread('t', fields), true)).toBe(words),
);
