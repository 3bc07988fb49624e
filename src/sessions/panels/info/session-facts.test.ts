import { plainThread } from 'local-hub/sample/sessions';

import type { UsageTotals } from '@/core/hub/usage/records';

import { sessionFacts } from './session-facts';
import { sessionFigures } from './session-figures';

test('facts leave out what is empty or said already', () => {
  const repos = [
    { name: 'web', path: '/w/web', branch: 'feat', base: 'main' },
    { name: 'api', path: '/w/api', branch: '', base: '' },
  ];
  const thread = plainThread('t1', { repos, work_dir: '/w', folder: '/w', worktree: false, effort: 'high' });
  const facts = sessionFacts(thread, undefined).map(({ label, value }) => `${label}: ${value}`);
  expect(facts.slice(0, 6)).toEqual([
    'Device: A removed device',
    'web: feat from main',
    'api: /w/api',
    'Folder: /w',
    'Agent: Claude',
    "Model: The agent's default · high effort",
  ]);
});

const usage = { input_tokens: 400, output_tokens: 100, cache_read_tokens: 900, cache_write_tokens: 100, turns: 9 };
const log = { turns: 2, seconds: 64.6, cost: 0.004 };

test.each([
  [{ turns: 0, seconds: 0, cost: 0 }, null, '— — 0 —'],
  [log, { ...usage, cost_turns: 0, cost_usd: 0 }, '<$0.01 1m 5s 9 1.5k'],
  [log, { ...usage, cost_turns: 3, cost_usd: 2 }, '$2.00 1m 5s 9 1.5k'],
])('the figures of %j and %j', (totals, counted, figures) => {
  expect(Object.values(sessionFigures(totals, counted as UsageTotals | null)).join(' ')).toBe(figures);
});
