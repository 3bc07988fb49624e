/*
 * Checks the words and numbers that screens show for a plan: the one-line strip, the time of a
 * single step and the short count in a session's row. The plans are built by small helpers, and
 * the current time is passed in, so no clock has to be faked.
 */
import { hasPlan, planStrip, rowPlan, stepTime } from './plan-progress';
import type { PlanStep } from './records';

/**
 * The cast lets a status through that the type does not know, such as "blocked" below.
 */
const step = (text: string, status: string, doing?: string) => ({ id: text, text, status, doing }) as PlanStep;
const listOf = (...steps: PlanStep[]) => ({ started_at: '', steps });
const planOf = (...steps: PlanStep[]) => ({ seq: 1, current: listOf(...steps), earlier: [] });

const read = step('Read', 'completed');
const write = step('Write', 'pending');

// With one of three steps completed, the line names the step in progress, by `doing` or else by
// its text. With none in progress it names the first pending step, and it stays empty when there
// is none of either.
test.each([
  [[read, step('Test', 'in_progress', 'Testing'), write], { count: '1/3', words: '1 of 3', line: 'Testing' }],
  [[step('Test', 'in_progress', '')], { line: 'Test', done: false, share: 0 }],
  [[read, write, step('Ship', 'pending')], { line: 'Next: Write', share: 1 / 3 }],
  [[read, read], { line: 'All done', done: true, share: 1 }],
  [[read, step('Ask', 'blocked')], { line: '', done: false }],
])('the strip of a plan (%#)', (steps, strip) => expect(planStrip(planOf(...steps))).toMatchObject(strip));

test('a plan can have no list now, but earlier ones, and the to-dos of its session stand in for it until it has come', () => {
  const over = { seq: 1, earlier: [listOf(read)] };
  const todos = { done: 1, total: 2 };
  // Only the missing plan falls back to the to-dos. A plan that has been read counts even when its
  // list is empty or absent, and then there is no strip.
  expect([undefined, planOf(), over].map((plan) => planStrip(plan, todos)?.count)).toEqual([
    '1/2',
    undefined,
    undefined,
  ]);
  expect([undefined, { seq: 0, earlier: [] }, over].map(hasPlan)).toEqual([false, false, true]);
});

const at = (seconds: number) => new Date(seconds * 1000).toISOString();

// The current time is 200 seconds, so a live step begun at 10 has taken 190, or "3m 10s". An end
// before the start counts as 0, and a time that cannot be parsed gives an empty text.
test.each([
  ['completed', at(10), at(100), false, '1m 30s'],
  ['completed', at(10), at(5), true, '0s'],
  ['in_progress', at(10), undefined, true, '3m 10s'],
  ['in_progress', at(10), undefined, false, ''],
  ['pending', at(10), undefined, true, ''],
  ['in_progress', undefined, undefined, true, ''],
  ['completed', at(10), 'soon', true, ''],
])('a step %s from %s to %s, live: %s, took "%s"', (status, started_at, done_at, live, time) =>
  expect(stepTime({ ...step('Read', status), started_at, done_at }, live, 200_000)).toBe(time),
);

test.each([
  ['working', { done: 1, total: 3 }, { count: '1/3', done: false }],
  ['waiting', { done: 3, total: 3 }, { count: '3/3', done: true }],
  ['working', { done: 0, total: 0 }, null],
  ['starting', undefined, null],
  ['idle', { done: 1, total: 3 }, null],
] as const)('the row of a %s session with %j', (state, todos, plan) => expect(rowPlan({ state, todos })).toEqual(plan));
