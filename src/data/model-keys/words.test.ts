/*
 * Checks the words, meter and tone for a key's spending, and the order in which keys are listed.
 */
import type { ModelKey } from './records';
import { keyRow, sortKeys } from './words';

const key = (fields: Partial<ModelKey>): ModelKey => ({
  id: '',
  name: '',
  service: '',
  service_name: '',
  scope: 'company',
  spent_cents: 0,
  limit_cents: 0,
  turns: 1,
  sessions: 1200,
  chosen: false,
  can_use: true,
  ...fields,
});

// The tone is judged before rounding: 796 of 1000 is 79.6 per cent, so the meter shows 80 while
// the tone stays calm.
test.each([
  [1_234_567, 0, '$12,345.67 this month · No limit', undefined, 'calm'],
  [796, 1000, '$7.96 of $10.00 this month', 80, 'calm'],
  [800, 1000, '$8.00 of $10.00 this month', 80, 'warn'],
  [12_000, 10_000, '$120.00 of $100.00 this month', 100, 'full'],
])('%i cents of %i read "%s"', (spent_cents, limit_cents, spend, meter, tone) => {
  expect(keyRow(key({ spent_cents, limit_cents }))).toMatchObject({
    spend,
    meter,
    tone,
    facts: '1 turn · 1,200 sessions',
  });
});

test('keys in use come first, then the service decides before the name', () => {
  const keys = [
    key({ name: 'a', service_name: 'Y' }),
    key({ name: 'c', service_name: 'X' }),
    key({ name: 'b', service_name: 'X' }),
    key({ name: 'd', service_name: 'Z', chosen: true }),
  ];
  // The chosen d leads although its service sorts last. X then precedes Y, and b precedes c within
  // X.
  expect(sortKeys(keys).map(({ name }) => name)).toEqual(['d', 'b', 'c', 'a']);
});
