// Who can see a project.
import type { Project, ProjectVisibility } from '@/core/hub/projects/records';

/** The hub lists the other projects too, without saying who can see them. */
export const canOpen = ({ visibility }: Pick<Project, 'visibility'>) => Boolean(visibility);

export const VISIBILITY_LABELS: Record<ProjectVisibility, string> = { open: 'Open', restricted: 'Restricted' };

export const VISIBILITY_HINTS: Record<ProjectVisibility, string> = {
  open: 'Everyone in the company can see it.',
  restricted: 'Only people added to the project can see it.',
};
