/*
 * Checks the numbers behind the context display and the plan limits: how categories become bar
 * segments, how percentages are rounded and capped, and which words go with them.
 */
import type { ContextKind } from './context-usage';
import { contextBreakdown, contextLevel } from './context-usage';
import { limitName, planPercent } from './plan-limits';

const category = (id: string, kind: ContextKind, tokens: number) => ({ id, name: id, kind, tokens });

test('the bar shows what is used first and what is free last', () => {
  // Given out of order on purpose. The deferred category gets its own list, and the one with 0
  // tokens disappears.
  const categories = [
    category('free', 'free', 50),
    category('tools', 'deferred', 9),
    category('buffer', 'buffer', 20),
    category('none', 'used', 0),
    category('talk', 'used', 30),
  ];
  const { segments, deferred, percent } = contextBreakdown({ max_tokens: 100, total_tokens: 30, categories });
  expect(segments.map(({ id, share }) => [id, share])).toEqual([
    ['talk', 0.3],
    ['buffer', 0.2],
    ['free', 0.5],
  ]);
  expect(deferred).toMatchObject([{ id: 'tools' }]);
  expect(percent).toBe(30);
});

// A window of 0 counts as 1, which avoids dividing by zero, and the share is capped at 1. One
// token of 200 is 0.5 percent and rounds up to 1.
test.each([
  [0, 5, 100],
  [100, 250, 100],
  [200, 1, 1],
])('a window of %d with %d tokens is %d percent full', (max_tokens, total_tokens, percent) =>
  expect(contextBreakdown({ max_tokens, total_tokens, categories: [] }).percent).toBe(percent),
);

test('words for numbers', () => {
  // Both thresholds belong to the higher level: 80 already warns and 95 is already full.
  expect([79, 80, 94, 95].map(contextLevel)).toEqual(['calm', 'warn', 'warn', 'full']);
});

// "constructor" is also a property that plain objects inherit, so it must still be treated as an
// unknown kind and get a readable name.
describe('plan limits', () => {
  test.each([
    [{ kind: 'five_hour', label: 'Large' }, '5-hour (Large)'],
    [{ kind: 'extra_use' }, 'Extra use'],
    [{ kind: 'constructor' }, 'Constructor'],
  ])('%j is "%s"', (limit, name) => expect(limitName({ percent: 0, ...limit })).toBe(name));

  test('the fullest one counts, and the log knows when the account does not', () => {
    const limits = (...percents: number[]) => percents.map((percent) => ({ kind: 'session', percent }));
    const note = { window: '', utilization: 1.7, resetsAt: '', allowed: true };
    // The account's fullest limit, 45.6, wins over the note. The note's 1.7 counts only when the
    // list is empty, and is then capped at 100.
    expect(planPercent(limits(12, 45.6), note)).toBe(46);
    expect(planPercent(limits(120), undefined)).toBe(100);
    expect(planPercent(limits(-3), note)).toBe(0);
    expect(planPercent([], note)).toBe(100);
    // With neither source the result is null, which stays distinct from 0 percent.
    expect(planPercent(null, undefined)).toBeNull();
  });
});
