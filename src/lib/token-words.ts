// Counts of tokens in words. Screens write them differently: the test shows all ways side by side.

/** To a tenth of the unit. */
const inUnits = (count: number, unit: number) => Math.round(count / (unit / 10)) / 10;

/** A session's own screens: "950", "1.5k", "12.3M". */
export function formatTokens(count: number): string {
  if (count >= 1e6) return `${inUnits(count, 1e6)}M`;
  return count >= 1e3 ? `${inUnits(count, 1e3)}k` : `${Math.round(count)}`;
}

const UNITS = [
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
] as const;

/** Usage and reports: "950", "1.5K", "2B". */
export function formatUsageTokens(count: number): string {
  const unit = UNITS.find(([size]) => Math.abs(count) >= size);
  return unit ? inUnits(count, unit[0]) + unit[1] : `${Math.round(count)}`;
}

/** The issue assistant: "950", "1.5k", "12k". */
export function formatAssistTokens(count: number): string {
  if (count < 1e3) return `${count}`;
  return `${count < 1e4 ? inUnits(count, 1e3).toFixed(1) : Math.round(count / 1e3)}k`;
}
