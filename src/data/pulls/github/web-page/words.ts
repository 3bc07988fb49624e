import type { lookOf } from '../words';

export const PULL_LOOK_LABELS: Record<ReturnType<typeof lookOf>, string> = {
  open: 'Open',
  draft: 'Draft',
  merged: 'Merged',
  closed: 'Closed',
};

/** How a pull request came to be linked to a session. */
export const HOW_LABELS = {
  branch: 'Found by its branch',
  person: 'Linked by you',
  agent: 'Linked by the agent',
} as const;
