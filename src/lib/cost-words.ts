// US dollars in words. Screens write them differently: the test shows both ways side by side.

/** The format is made when it is first used, as that takes a phone milliseconds. */
let dollars: Intl.NumberFormat | undefined;

/** A turn or an agent of a session: "<$0.01", "$1234.50". */
export const formatTurnCost = (cost: number) => (cost < 0.01 ? '<$0.01' : `$${cost.toFixed(2)}`);

/** Usage, budgets and reports: "$0.00", "<$0.01", "$1,234.50". */
export function formatUsd(amount: number): string {
  if (amount > 0 && amount < 0.01) return '<$0.01';
  dollars ??= new Intl.NumberFormat('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
  return `$${dollars.format(amount)}`;
}
