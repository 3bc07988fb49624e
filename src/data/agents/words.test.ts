/*
 * Checks the words and states in which agents are shown: whom they answer to, their budget,
 * heartbeat, mode and account. Tables of cases hold the input first and the expected result last.
 * Times are counted from a fixed `now`, so no result moves with the clock.
 */
import { viewerTimeZone } from '@/lib/viewer-time-zone';

import type { AgentHeartbeat, CustomAgent } from './records';
import { agentAccountName, sameSubscription } from './subscriptions';
import { answersLine, budgetState, heartbeatInWords, heartbeatLine, modeLabel } from './words';

// The lookups give back the id itself, or "project " and the id, so each expected line also shows
// which of the two was called.
test.each([
  ['company', [], 'Answers to everyone'],
  ['projects', [], 'Answers to the people of nobody yet'],
  ['projects', ['a'], 'Answers to the people of project a'],
  ['people', ['a', 'b'], 'Answers to a and b'],
  ['people', ['a', 'b', 'c'], 'Answers to a, b and c'],
] as const)('an agent for %s %j: "%s"', (answers_to, ids, line) => {
  // Both lists get the same ids, so `answers_to` alone decides the line. The cast is needed
  // because only the three fields that the function reads are filled in.
  const agent = { answers_to, answer_user_ids: [...ids], answer_project_ids: [...ids] } as unknown as CustomAgent;
  expect(
    answersLine(
      agent,
      (id) => id,
      (id) => `project ${id}`,
    ),
  ).toBe(line);
});

// 4 of 5 lies right on the limit of 0.8 and already warns. 49.9 of 50 is 99.8 percent: it rounds
// to 100, yet is not "full".
test.each([
  [4, 5, { percent: 80, tone: 'warn' }],
  [12, 10, { percent: 100, tone: 'full' }],
  [49.9, 50, { percent: 100, tone: 'warn' }],
  [0, 10, { percent: 0, tone: 'ok' }],
  [7, 0, undefined],
])('%d spent of %d dollars', (spent, budget, state) => expect(budgetState(spent, budget)).toEqual(state));

const now = Date.parse('2026-03-10T12:00:00Z');
const next = '2026-03-10T12:20:00Z';

// The first row has a next time although the heartbeat is off: the switch has to win.
test.each([
  [{ heartbeat_on: false, next_beat_at: next }, 'No heartbeat'],
  [{ heartbeat_on: true }, 'Heartbeat on'],
  [{ heartbeat_on: true, next_beat_at: next }, 'Heartbeat · next in 20 minutes'],
])('%j reads "%s"', (agent, line) => expect(heartbeatLine(agent, now)).toBe(line));

test('the schedule of a heartbeat', () => {
  // Minute 540 is 9 × 60, so 09:00. The 62 has five bits set, 2 + 4 + 8 + 16 + 32, and reads as
  // "on weekdays".
  const heartbeat = {
    enabled: true,
    kind: 'daily',
    at_minute: 540,
    weekdays: 62,
    time_zone: viewerTimeZone(),
  } as AgentHeartbeat;
  expect(heartbeatInWords(heartbeat, now)).toBe('Wakes daily at 09:00 on weekdays');
  expect(heartbeatInWords({ ...heartbeat, next_run_at: next }, now)).toMatch(/ on weekdays · next in 20 minutes$/);
  expect(heartbeatInWords({ ...heartbeat, enabled: false })).toBe('No heartbeat');
  expect(heartbeatInWords(null)).toBe('No heartbeat');
});

test('a mode that the app does not know stays as it is', () =>
  expect(['accept_edits', 'wild'].map(modeLabel)).toEqual(['Edits', 'wild']));

// "sub:" has no id behind it, so it is no subscription and does not even match itself. The same
// goes for a plain login.
test.each([
  ['sub:a:x', 'sub:a', true],
  ['sub:a:x', 'sub:a:y', false],
  ['sub:a', 'sub:b', false],
  ['sub:', 'sub:', false],
  ['.claude', '.claude', false],
])('%s and %s name the same subscription: %s', (one, other, same) => expect(sameSubscription(one, other)).toBe(same));

// "sub:a" finds "sub:a:x" because a missing second part matches any.
test('an account is called by the name of its subscription', () => {
  const team = { id: 'sub:a:x', name: 'Team', devices: [] };
  expect(agentAccountName('sub:a', [team])).toBe('Team');
  expect(agentAccountName('sub:a', [{ ...team, name: '' }])).toBe('its subscription');
  expect(agentAccountName('sub:b')).toBe('its subscription');
  expect(agentAccountName('Work', [team])).toBe('Work');
});
