// How the states of a session are coloured everywhere.
import type { ThreadState } from '@/core/session/thread';
import type { ColourTokens } from '@/ui/theme/color-tokens';

type Colour = keyof ColourTokens;

export const STATE_INK: Record<ThreadState, Colour> = {
  waiting: 'color-warning',
  working: 'color-accent',
  starting: 'accent-2',
  failed: 'color-danger',
  idle: 'color-success',
  offline: 'color-faint',
  archived: 'color-faint',
};

export const STATE_FILL: Record<ThreadState, Colour> = {
  waiting: 'color-warning-soft',
  working: 'color-accent-soft',
  starting: 'color-accent-soft',
  failed: 'color-danger-soft',
  idle: 'color-success-soft',
  offline: 'color-fill',
  archived: 'color-fill',
};

/** The states in which a session is doing something. */
export const LIVE_STATES: ReadonlySet<ThreadState> = new Set<ThreadState>(['working', 'starting']);

/** Why a session waits for the person. */
export const REASON_INK = {
  question: 'color-warning',
  permission: 'color-warning',
  secret: 'color-warning',
  waiting: 'color-warning',
  limit: 'color-warning',
  failed: 'color-danger',
} as const satisfies Record<string, Colour>;
