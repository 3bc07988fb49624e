import type { ProjectVisibility } from '@/core/hub/projects/records';
import type { IconName } from '@/ui/components/marks/icon-paths';

export const VISIBILITY_ICONS: Record<ProjectVisibility, IconName> = { open: 'globe', restricted: 'lock' };
