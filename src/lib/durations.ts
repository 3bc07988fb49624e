export const MINUTE_MS = 60_000;
export const HOUR_MS = 60 * MINUTE_MS;
/** Twenty-four hours. On days when clocks change, the calendar's day is longer or shorter. */
export const DAY_MS = 24 * HOUR_MS;
