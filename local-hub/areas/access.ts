/*
 * Tells a person what their role permits, in the company or in one project, and lists the roles.
 */
import type { MemberCalls } from '../calls';
import { byId } from '../hub-error';
import { PERMISSIONS, ROLES } from '../sample/access';
import { openProject } from './projects';

export const accessCalls: MemberCalls = {
  'GET /me/permissions': (visit) => {
    const { company, userId, query } = visit;
    const { role } = byId(company.members, userId, 'member');
    const project = query.get('project_id');
    // Without a `project_id` nobody counts as outside, and the role alone decides.
    const outside = project !== null && !openProject(visit, project).memberIds.includes(userId);
    // Those who run the company need not be members of a project.
    return { permissions: outside && role !== 'owner' && role !== 'admin' ? [] : PERMISSIONS[role] };
  },

  'GET /roles': () => ({ roles: ROLES }),
};
