import type { CurrentTheme } from './use-theme';

export const CHART_COLOURS = {
  dark: ['#5fb8c9', '#7f8fe0', '#9fd36f', '#c49be8', '#e8b36a', '#93a1b3'],
  light: ['#2a8597', '#4f5fcf', '#4f8a1e', '#8a55c2', '#a86c10', '#5d6b7d'],
} as const;

/** The colour of a chart's series or row at this place. After the last one they begin again. */
export function chartColour(name: CurrentTheme['name'], index: number): string {
  const colours = CHART_COLOURS[name];
  return colours.at(index % colours.length) ?? colours[0];
}
