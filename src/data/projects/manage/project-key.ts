import type { Project } from '@/core/hub/projects/records';
import { canOpen } from '../project-access';

export const normalizeKey = (text: string) => text.trim().toUpperCase();

export const findOpenableProject = (projects: Project[] | undefined, key: string | undefined) =>
  key ? projects?.find((project) => canOpen(project) && project.key === normalizeKey(key)) : undefined;
