// How a plan limit will end at the present pace, in words.
import type { LimitForecast } from '@/core/hub/usage/records';
import { formatDuration } from '@/lib/duration-words';
import { known } from '@/lib/known';

import { formatSoon } from './times';

export type MeterTone = keyof typeof RANK;

const RANK = { calm: 0, warn: 1, full: 2 };

export const worseTone = (a: MeterTone, b: MeterTone): MeterTone => (RANK[a] >= RANK[b] ? a : b);

export function limitTone(percent: number): MeterTone {
  if (percent >= 90) return 'full';
  return percent >= 70 ? 'warn' : 'calm';
}

export interface ForecastLine {
  tone: MeterTone;
  text: string;
  /** What the pace rests on; empty when none is told. */
  basis: string;
}

const BASIS = {
  recorded: 'Pace from the latest readings in this window.',
  window: 'Pace from the window so far: not enough readings yet for a recent pace.',
  none: '',
};

/** `percent` is how much of the limit is used. Undefined when there is nothing to say. */
export function forecastLine(forecast: LimitForecast, percent: number, now = Date.now()): ForecastLine | undefined {
  const { reached, stale, lapsed, hits_at, before_reset_seconds: spare, resets_at, at_reset = percent } = forecast;
  if (reached) {
    const left = Date.parse(resets_at ?? '') - now;
    const reset = left > 0 ? ` Resets in ${formatDuration(left)}.` : '';
    return { tone: 'full', text: `Limit reached.${reset}`, basis: '' };
  }
  if (stale) {
    const text = 'This reading is from before the last reset; a new one comes with the next turn.';
    return { tone: 'calm', text, basis: '' };
  }
  if (lapsed) {
    const text =
      'This reading is too old to say: at its pace the limit would be reached by now. A new one comes with the next turn.';
    return { tone: 'warn', text, basis: '' };
  }
  if (forecast.basis === 'none') return undefined;

  const basis = known(BASIS, forecast.basis, '');
  if (hits_at) {
    const early = spare ? `, ${formatDuration(spare * 1000)} before it resets` : '';
    return { tone: 'full', text: `At this pace you hit the limit at ~${formatSoon(hits_at, now)}${early}.`, basis };
  }
  if (forecast.rate_per_hour <= 0) {
    return { tone: 'calm', text: `No use lately: it stays at ${Math.round(percent)}% until the reset.`, basis };
  }
  const end = Math.round(Math.min(at_reset, 100));
  return { tone: end >= 70 ? 'warn' : 'calm', text: `At this pace you end the window at ${end}%.`, basis };
}
