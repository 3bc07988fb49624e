// The roles of every company and what each lets its holders do.
import type { CompanyRole } from '@/core/hub/people/records';
import type { RoleRecord } from '@/data/access/records';

/**
 * Builds the permissions in steps, each list spreading the narrower one, so that a key added to
 * WORK also reaches members, admins, owners and the custom role. Owner and admin share one array.
 */
const WORK = ['issue.create', 'session.start'];
const RUN = [...WORK, 'machine.pair', 'project.create'];
const EVERYTHING = [...RUN, 'github.manage', 'member.invite', 'usage.view_company'];

export const PERMISSIONS: Record<CompanyRole, string[]> = {
  owner: EVERYTHING,
  admin: EVERYTHING,
  member: RUN,
  viewer: [],
  guest: ['issue.create'],
  billing: ['usage.view_company'],
  custom: WORK,
};

/**
 * The key gives both id and name: "owner" becomes "role-owner" and "Owner".
 */
const builtIn = (key: string, company_only = false): RoleRecord => ({
  id: `role-${key}`,
  key,
  name: key.charAt(0).toUpperCase() + key.slice(1),
  built_in: true,
  company_only,
});

export const ROLES: RoleRecord[] = [
  builtIn('owner', true),
  builtIn('admin'),
  builtIn('member'),
  builtIn('viewer'),
  builtIn('guest'),
  builtIn('billing', true),
  { id: 'role-release', key: 'custom', name: 'Release manager', built_in: false, company_only: false },
];
