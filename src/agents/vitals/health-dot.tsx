/*
 * Draws a device's health as a coloured dot; offline and unknown share one ink, so only the label
 * tells them apart.
 */
import { HEALTH_LABELS } from '@/data/vitals/health';
import type { DeviceHealth } from '@/data/vitals/records';
import { Dot } from '@/ui/components/marks/dot';

const HEALTH_INK = {
  alert: 'color-danger',
  warn: 'color-warning',
  ok: 'color-success',
  offline: 'color-faint',
  unknown: 'color-faint',
} as const;

export const HealthDot = ({ health }: { health: DeviceHealth }) => (
  <Dot ink={HEALTH_INK[health]} size={10} label={HEALTH_LABELS[health]} />
);
