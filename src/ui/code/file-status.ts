import type { BadgeTone } from '@/ui/components/marks/badge';
import type { IconName } from '@/ui/components/marks/icon-paths';

export interface StatusLook {
  letter: string;
  label: string;
  icon?: IconName;
  tone: BadgeTone;
}

export const FILE_STATUS = new Map<string, StatusLook>([
  ['added', { letter: 'A', label: 'Added', icon: 'plus', tone: 'success' }],
  ['untracked', { letter: 'U', label: 'New', icon: 'plus', tone: 'success' }],
  ['modified', { letter: 'M', label: 'Modified', icon: 'edit', tone: 'accent' }],
  ['renamed', { letter: 'R', label: 'Renamed', icon: 'arrowRight', tone: 'neutral' }],
  ['deleted', { letter: 'D', label: 'Deleted', icon: 'trash', tone: 'danger' }],
]);

export const statusLook = (status: string): StatusLook =>
  FILE_STATUS.get(status) ?? { letter: status.charAt(0).toUpperCase(), label: status, tone: 'neutral' };
