/**
 * Holds the texts for managing repositories, as constants or, where names go in, as functions.
 */
export const LAST_CHANGE_HEARD = 'Last change heard';
export const CODE_HOSTING_OFF = 'Code hosting is off on this Orvane.';
export const CODE_HOSTING_OFF_HINT = 'Its administrator can turn it on.';
export const TOKEN_HINT =
  'Only for a private repository. A read-only token for this one repository is best. ' +
  'Orvane hands it to its code host and does not keep it.';
export const OPEN_PROJECT_NOTE =
  'This project is open: a repository added here can be seen by everyone in the company.';

/**
 * Concerns one project, so deletion is only a condition here: it follows when no other project has
 * the repository.
 */
export const removeFromProjectQuestion = (repository: string, project: string) =>
  `Remove “${repository}” from ${project}? It stays in any other project it is in. ` +
  "If this is its last project, Orvane's copy is deleted too.";

/**
 * Here the copy goes in any case, so the question names the deletion outright.
 */
export const removeEverywhereQuestion = (repository: string) =>
  `Remove “${repository}” from every project and delete Orvane's copy? The source is not touched.`;
