import type { LimitForecast } from '@/core/hub/usage/records';

import { forecastLine, limitTone, worseTone } from './forecast-line';
import { forecast, inMinutes, NOW } from './test-card';

const OLD =
  'This reading is too old to say: at its pace the limit would be reached by now. A new one comes with the next turn.';
const BEFORE_RESET = 'This reading is from before the last reset; a new one comes with the next turn.';

test.each<[Partial<LimitForecast>, string, string]>([
  [{ reached: true, stale: true }, 'full', 'Limit reached.'],
  [{ reached: true, resets_at: inMinutes(90) }, 'full', 'Limit reached. Resets in 1h 30m.'],
  [{ reached: true, resets_at: 'soon' }, 'full', 'Limit reached.'],
  [{ stale: true, lapsed: true }, 'calm', BEFORE_RESET],
  [{ lapsed: true, basis: 'none' }, 'warn', OLD],
  [{ rate_per_hour: 0 }, 'calm', 'No use lately: it stays at 40% until the reset.'],
  [{}, 'calm', 'At this pace you end the window at 40%.'],
  [{ at_reset: 0 }, 'calm', 'At this pace you end the window at 0%.'],
  [{ at_reset: 69.5 }, 'warn', 'At this pace you end the window at 70%.'],
  [{ at_reset: 130 }, 'warn', 'At this pace you end the window at 100%.'],
  [{ hits_at: inMinutes(75), before_reset_seconds: 0 }, 'full', 'At this pace you hit the limit at ~15:15.'],
  [
    { hits_at: inMinutes(75), before_reset_seconds: 1800 },
    'full',
    'At this pace you hit the limit at ~15:15, 30m before it resets.',
  ],
])('the forecast %j', (fields, tone, text) => {
  expect(forecastLine(forecast(fields), 39.6, NOW)).toMatchObject({ tone, text });
});

test('a forecast says what it rests on, and nothing without a basis', () => {
  expect(forecastLine(forecast({ basis: 'none' }), 40, NOW)).toBeUndefined();
  expect(forecastLine(forecast({ basis: 'recorded' }), 40, NOW)?.basis).toMatch(/latest readings/);
  expect(forecastLine(forecast({ reached: true }), 100, NOW)?.basis).toBe('');
});

test('tones', () => {
  expect([69.9, 70, 89.9, 90].map(limitTone)).toEqual(['calm', 'warn', 'warn', 'full']);
  expect([worseTone('calm', 'warn'), worseTone('full', 'warn')]).toEqual(['warn', 'full']);
});
