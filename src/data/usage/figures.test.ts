import type { UsageTotals } from '@/core/hub/usage/records';
import { formatUsd } from '@/lib/cost-words';
import { formatShare } from '@/lib/percent-words';

import { shareOf, valueOf } from './figures';
import { breakdownRows, tokensByType } from './web-page/figures';

test.each([
  [formatUsd(0), '$0.00'],
  [formatUsd(0.004), '<$0.01'],
  [formatUsd(1234.5), '$1,234.50'],
  [formatShare(0), '0.0%'],
  [formatShare(0.05), '<0.1%'],
  [formatShare(shareOf(1, 3)), '33.3%'],
  [formatShare(shareOf(1, 0)), '0.0%'],
])('%s', (words, expected) => expect(words).toBe(expected));

const totals = (input: number, output: number, cost_usd = 0): UsageTotals => ({
  input_tokens: input,
  output_tokens: output,
  cache_read_tokens: 0,
  cache_write_tokens: 0,
  cost_usd,
  cache_saving_usd: 0,
  turns: 1,
});

test('tokens by their type', () => {
  expect(valueOf(totals(1, 3, 9), 'tokens')).toBe(4);
  expect(tokensByType(totals(1, 3))).toMatchObject([
    { key: 'input_tokens', label: 'Input', value: 1, share: 25 },
    { label: 'Cache read', share: 0 },
    { label: 'Cache write' },
    { label: 'Output', value: 3, share: 75 },
  ]);
});

test('a breakdown shows the most used first, and hours in their order', () => {
  const rows = [
    { key: '09', totals: totals(1, 0, 1) },
    { key: '08', totals: totals(2, 0, 1) },
    { key: '10', totals: totals(0, 0, 3) },
  ];
  const keys = (by: string, metric: 'cost' | 'tokens') => breakdownRows(rows, by, metric).map(({ key }) => key);
  expect(keys('model', 'cost')).toEqual(['10', '09', '08']);
  expect(keys('model', 'tokens')).toEqual(['08', '09', '10']);
  expect(keys('hour', 'cost')).toEqual(['08', '09', '10']);
});
