import { SNOOZE_LABELS, SNOOZE_MOMENTS, snoozeLabel, snoozeUntil } from '@/data/sessions/snooze';

export type SnoozeOption = ReturnType<typeof snoozeOptions>[number];

/**
 * The person's own lengths, the shortest first, and then the moments that everybody is offered. A `choice` is a length
 * in minutes, or the name of a moment.
 */
export function snoozeOptions(presets: readonly number[], now: Date) {
  const lengths = new Set(presets.filter((minutes) => Number.isFinite(minutes) && minutes > 0));
  return [
    ...[...lengths].sort((a, b) => a - b).map((minutes) => ({ choice: minutes, label: snoozeLabel(minutes) })),
    ...SNOOZE_MOMENTS.map((moment) => ({ choice: moment, label: SNOOZE_LABELS[moment] })),
  ].map((option) => ({ ...option, until: snoozeUntil(option.choice, now) }));
}
