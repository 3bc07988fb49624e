import { limitPercent, limitTone, usedOf } from './limits';
import { contactLink, modulesText, orderedPlans, planAmount } from './offers';
import type { PlanOffer } from './records';

const GB = 1024 ** 3;
const MODULES = ['a', 'b', 'c', 'd'].map((key) => ({ key, label: key.toUpperCase(), detail: '', on: true }));

const offer = (name: string, modules = ''): PlanOffer => ({
  key: name,
  name,
  price_label: '',
  description: '',
  limits: [],
  modules: [...modules],
  all_modules: modules.length === MODULES.length,
});

test.each([
  [799, 1000, 'ok', '799 of 1,000'],
  [800, 1000, 'warn', '800 of 1,000'],
  [3, 0, 'full', '3 of 0'],
  [0, 0, 'ok', '0 of 0'],
  [1500, undefined, 'ok', '1,500'],
])('%i of %s is %s', (used, limit, tone, text) => {
  expect([limitTone(limitPercent(used, limit)), usedOf('people', used, limit)]).toEqual([tone, text]);
});

test('an allowance has no decimal that is zero', () => {
  expect([5 * GB, 2.5 * GB].map((bytes) => planAmount('storage_bytes', bytes))).toEqual(['5 GB', '2.5 GB']);
});

test.each([
  ['', undefined, 'No modules'],
  ['cab', undefined, 'A, B and C'],
  ['abcd', undefined, 'Every module'],
  ['ab', 'c', 'A and B'],
  ['ab', 'ab', 'Everything in Small'],
  ['abcd', 'ab', 'Everything in Small, plus C and D'],
])('the modules "%s" after "%s" read "%s"', (held, before, text) => {
  expect(modulesText(offer('Big', held), before === undefined ? undefined : offer('Small', before), MODULES)).toBe(
    text,
  );
});

test('a plan that is no longer offered stands first', () => {
  const plans = [offer('Free'), offer('Team')];
  expect(orderedPlans({ plan: offer('Team'), plans })).toEqual({ cards: plans, firstForSale: 0 });
  expect(orderedPlans({ plan: offer('Old'), plans })).toEqual({ cards: [offer('Old'), ...plans], firstForSale: 1 });
});

test.each([
  ['', ''],
  ['mailto:a@x', 'mailto:a@x?subject=The%20R%26D%20plan'],
  ['mailto:a@x?cc=b', 'mailto:a@x?cc=b&subject=The%20R%26D%20plan'],
])('the contact "%s" is written to at "%s"', (contact, link) => {
  expect(contactLink(contact, { name: 'R&D' })).toBe(link);
});
