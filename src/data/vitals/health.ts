// The health of a computer in words.
import { known } from '@/lib/known';

import type { DeviceHealth } from './records';

export const HEALTH_LABELS: Record<DeviceHealth, string> = {
  alert: 'Needs attention',
  warn: 'Close to a limit',
  ok: 'Healthy',
  offline: 'Offline',
  unknown: 'No vitals yet',
};

/** The words after a number of computers: after 1, and after any other number. */
export const HEALTH_COUNTS: Record<DeviceHealth, [one: string, many: string]> = {
  alert: ['needs attention', 'need attention'],
  warn: ['is close to a limit', 'are close to a limit'],
  ok: ['healthy', 'healthy'],
  offline: ['offline', 'offline'],
  unknown: ['without vitals yet', 'without vitals yet'],
};

export const healthCount = (health: DeviceHealth, count: number) =>
  known(HEALTH_COUNTS, health, HEALTH_COUNTS.unknown)[count === 1 ? 0 : 1];
