/*
 * Shows both ways to write a cost side by side: zero is "<$0.01" for a turn but "$0.00" in usage.
 */
import { formatTurnCost, formatUsd } from './cost-words';

test.each([
  [0, '<$0.01', '$0.00'],
  [0.004, '<$0.01', '<$0.01'],
  [0.125, '$0.13', '$0.13'],
  [1234.5, '$1234.50', '$1,234.50'],
])('%d dollars cost %s in a session, and %s in its usage', (cost, ofTurn, ofUsage) =>
  expect([formatTurnCost(cost), formatUsd(cost)]).toEqual([ofTurn, ofUsage]),
);
