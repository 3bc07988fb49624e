// How a pull request looks at a glance, wherever it is kept.
import { known } from '@/lib/known';
import type { BadgeTone } from '@/ui/components/marks/badge';
import type { IconName } from '@/ui/components/marks/icon-paths';

import type { CompanyPull } from './github/records';
import type { ChipLook } from './github/words';
import { chipLook, lookOf } from './github/words';
import type { OrvanePull } from './orvane/records';

export interface PullLook {
  label: string;
  tone: BadgeTone;
  icon: IconName;
}

const DRAFT: PullLook = { label: 'Draft', tone: 'neutral', icon: 'pencil' };

const LOOKS = {
  open: { label: 'Open', tone: 'accent', icon: 'pullRequest' },
  merged: { label: 'Merged', tone: 'review', icon: 'check' },
  closed: { label: 'Closed', tone: 'neutral', icon: 'close' },
  failing: { label: 'Checks failing', tone: 'danger', icon: 'alert' },
  conflict: { label: 'Conflicts', tone: 'danger', icon: 'alert' },
  changes: { label: 'Changes asked', tone: 'warning', icon: 'edit' },
  pending: { label: 'Checks running', tone: 'accent', icon: 'refresh' },
  ready: { label: 'Ready to merge', tone: 'success', icon: 'checkCircle' },
} as const satisfies Record<ChipLook, PullLook>;

export const orvaneLook = ({ state }: Pick<OrvanePull, 'state'>): PullLook =>
  known(LOOKS, state, { label: state, tone: 'neutral', icon: 'pullRequest' });

export const githubLook = (row: CompanyPull): PullLook =>
  lookOf(row.pull_request) === 'draft' ? DRAFT : LOOKS[chipLook(row)];
