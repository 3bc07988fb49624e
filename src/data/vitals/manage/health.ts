/*
 * Gives each health the tone of its badge and its label, with the health's own word as the
 * fallback for the label.
 */
import { known } from '@/lib/known';
import type { BadgeTone } from '@/ui/components/marks/badge';

import { HEALTH_LABELS } from '../health';
import type { DeviceHealth } from '../records';

export const HEALTH_TONES: Record<DeviceHealth, BadgeTone> = {
  alert: 'danger',
  warn: 'warning',
  ok: 'success',
  offline: 'neutral',
  unknown: 'neutral',
};

export const healthLabel = (health: DeviceHealth) => known(HEALTH_LABELS, health, health);
