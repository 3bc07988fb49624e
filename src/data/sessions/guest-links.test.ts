/*
 * Checks the two lines of words under a guest link at a fixed moment, chiefly where rounding or
 * the choice of unit could go wrong.
 */
import type { GuestLink } from './guest-links';
import { expiryLine, viewsLine } from './guest-links';

const NOW = Date.parse('2026-03-02T12:00:00Z');
/**
 * Negative minutes lie in the past.
 */
const inMinutes = (minutes: number) => new Date(NOW + minutes * 60_000).toISOString();
const link = (fields: Partial<GuestLink>): GuestLink => ({ id: 'a', url: '', active: true, views: 0, ...fields });

// 0.2 minutes round to 0 and are raised to 1. A tenth of a minute short of a day rounds up to 1440
// minutes, hence 24 hours. 3600 minutes are 2.5 days and round to 3.
test.each([
  [{ active: false, revoked_at: inMinutes(-9), expires_at: inMinutes(-1) }, 'Revoked'],
  [{ active: false }, 'Expired'],
  [{}, 'Works until you revoke it'],
  [{ expires_at: inMinutes(0.2) }, 'Works for 1 more minute'],
  [{ expires_at: inMinutes(90) }, 'Works for 1 more hour'],
  [{ expires_at: inMinutes(24 * 60 - 0.1) }, 'Works for 24 more hours'],
  [{ expires_at: inMinutes(48 * 60 - 1) }, 'Works for 47 more hours'],
  [{ expires_at: inMinutes(60 * 60) }, 'Works for 3 more days'],
])('%j: %s', (fields, line) => {
  expect(expiryLine(link(fields), NOW)).toBe(line);
});

// Views without a time count as not opened. A time two minutes ahead of `now` reads "just now",
// and 90 minutes round up to 2 hours.
test.each([
  [{ views: 2 }, 'Not opened yet'],
  [{ views: 1, last_viewed_at: inMinutes(2) }, 'Opened once, last just now'],
  [{ views: 3, last_viewed_at: inMinutes(-90) }, 'Opened 3 times, last 2 hours ago'],
  [{ views: 3, last_viewed_at: inMinutes(-25 * 60) }, 'Opened 3 times, last 1 day ago'],
])('%j: %s', (fields, line) => {
  expect(viewsLine(link(fields), NOW)).toBe(line);
});
