import type { GitHubAccess } from '../records';
import type { GitHubInstallation } from './records';

export const blockedAccess = (installations: GitHubInstallation[]) =>
  installations.filter(({ known, ready }) => known && !ready);

/** Who has to grant the next permission: the maker of the hub's app, or the company on GitHub. */
export function nextStep({ app_lacks, installation_lacks }: GitHubAccess) {
  if (app_lacks.length > 0) return 'app';
  return installation_lacks.length > 0 ? 'installation' : 'done';
}
