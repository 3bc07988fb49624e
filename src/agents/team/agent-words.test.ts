import { beatLine, issueTarget, runsAs, spendLine } from './agent-words';

test.each([
  [7, 0, { amount: '$7.00 · no budget', tone: 'ok' }],
  [40, 50, { amount: '$40.00 of $50.00', percent: 80, tone: 'warn' }],
  [49.75, 50, { amount: '$49.75 of $50.00', percent: 100, tone: 'warn' }],
  [60, 50, { amount: '$60.00 of $50.00', percent: 100, tone: 'full' }],
])('%d spent of %d', (usd, budget, words) => expect(spendLine({ usd }, budget)).toEqual(words));

test('what an agent leaves open is said as well', () => {
  const setup = { provider: 'claude', account: 'sub:1', model: '', effort: 'high', mode: 'wild', skills: [] };
  expect(runsAs(setup).map(({ value }) => value)).toEqual([
    'Claude · its subscription',
    "The account's default · High",
    'wild',
    'Any company device with its account',
    'None',
  ]);
});

test('a wake that the app has no words for keeps those of the hub', () =>
  expect(beatLine({ status: 'dozed', source: 'moon' })).toEqual({ label: 'dozed', source: 'moon', tone: 'quiet' }));

test.each([
  ['APP', { projectId: 'p', issueId: 'i' }],
  ['app', undefined],
])('an issue of %s', (project_key, target) =>
  expect(issueTarget({ id: 'i', project_key }, [{ id: 'p', key: 'APP' }])).toEqual(target),
);
