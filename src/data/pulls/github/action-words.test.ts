import { actionWords, actorWords, askWords } from './action-words';
import type { PullAction } from './records';
import { interleave } from './timeline';

test.each<[action: string, status: string, details: PullAction['details'], words: string]>([
  ['merge', 'asked', { method: 'squash' }, 'asks to merge it (squash)'],
  ['merge', 'ok', { method: 'merge' }, 'merged it (merge commit)'],
  ['merge', 'ok', { method: 'octopus' }, 'merged it'],
  ['auto_merge', 'running', { method: 'rebase' }, 'is about to merge it when ready (rebase)'],
  ['close', 'declined', { method: 'squash' }, 'asked to close it'],
  ['review', 'asked', { event: 'approve' }, 'asks to approve it'],
  ['review', 'ok', { event: 'approve' }, 'approved it'],
  ['review', 'error', { event: 'request_changes' }, 'tried to ask for changes'],
  ['review', 'ok', { event: 'comment' }, 'reviewed it'],
  ['review', 'ok', { event: 'wave' }, 'reviewed it'],
  ['review', 'asked', { event: 'wave' }, 'asks to wave'],
  ['review', 'asked', {}, 'asks to review it'],
  ['comment', 'ok', {}, 'commented'],
  ['retarget', 'ok', { base: 'main' }, 'moved it onto main'],
  ['retarget', 'asked', { base: 'main' }, 'asks to move it onto the base'],
  ['retarget', 'ok', {}, 'moved it onto the base'],
  ['constructor', 'ok', {}, 'constructor'],
  ['paint', 'asked', {}, 'asks to paint'],
])('%s, %s, %j: %s', (action, status, details, words) => expect(actionWords({ action, status, details })).toBe(words));

test('who acted, and what an agent asks for', () => {
  const by = (via: string, thread_title?: string) => actorWords({ via, thread_title, user_name: 'Ada' });
  expect([by('person', 'Tides'), by('agent'), by('agent', 'Tides')]).toEqual([
    'Ada',
    'Agent for Ada',
    'Agent in «Tides» for Ada',
  ]);
  expect(['merge', 'land_stack'].map(askWords)).toEqual(['merge', 'land the stack of']);
});

test('what happened on GitHub and through the hub is one list', () => {
  const remark = (at: string) => ({ kind: 'review', created_at: at }) as never;
  const action = (id: string, at: string) => ({ id, created_at: at }) as never;
  const noon = '2026-06-10T12:00:00Z';
  const list = interleave(
    [remark('2026-06-10T12:00:00.5Z'), remark(noon)],
    [action('a', noon), action('b', '2026-06-10T11:00:00Z')],
  );
  expect(list.map(({ key }) => key)).toEqual(['qv-b', 'gh-review-1', 'qv-a', 'gh-review-0']);
});
