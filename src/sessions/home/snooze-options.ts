import type { SnoozeChoice } from '@/data/sessions/snooze';
import { SNOOZE_LABELS, SNOOZE_MOMENTS, snoozeLabel, snoozeUntil } from '@/data/sessions/snooze';

export interface SnoozeOption {
  /** A length in minutes, or the name of a moment. */
  choice: number | SnoozeChoice;
  label: string;
  until: Date;
}

/** The person's own lengths, the shortest first, and then the moments that everybody is offered. */
export function snoozeOptions(presets: readonly number[], now: Date): SnoozeOption[] {
  const lengths = new Set(presets.filter((minutes) => Number.isFinite(minutes) && minutes > 0));
  return [
    ...[...lengths].sort((a, b) => a - b).map((minutes) => ({ choice: minutes, label: snoozeLabel(minutes) })),
    ...SNOOZE_MOMENTS.map((moment) => ({ choice: moment, label: SNOOZE_LABELS[moment] })),
  ].map((option) => ({ ...option, until: snoozeUntil(option.choice, now) }));
}
