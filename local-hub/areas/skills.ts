/*
 * Answers which skills a project or a login has from fixed sample tables, with an empty list where
 * a table has no entry.
 */
import type { MemberCalls } from '../calls';
import { byId } from '../hub-error';
import { LOGIN_SKILLS, PROJECT_SKILLS } from '../sample/skills';
import { openProject } from './projects';

export const skillCalls: MemberCalls = {
  'GET /projects/{id}/skills': (visit) => ({ skills: PROJECT_SKILLS[openProject(visit, visit.path.id).id] ?? [] }),

  'GET /machines/{id}/skills': ({ company, path, query }) => {
    // Only checks that the computer is known; the skills depend on the account alone.
    byId(company.machines, path.id, 'computer');
    return { skills: LOGIN_SKILLS[query.get('account') ?? ''] ?? [] };
  },
};
