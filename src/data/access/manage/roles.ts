import type { CompanyRole } from '@/core/hub/people/records';
import type { AccessScope, RoleRecord } from '../records';
import { BUILT_IN_NAMES, canManageMembers } from '../roles';

export const canChangeMember = (viewer: CompanyRole, member: CompanyRole) =>
  canManageMembers(viewer) && (viewer === 'owner' || member !== 'owner');

const BELOW_OWNER: CompanyRole[] = ['admin', 'member', 'viewer', 'guest', 'billing'];

/** The roles that a person may give to others. */
export function grantableRoles(role: CompanyRole): CompanyRole[] {
  if (!canManageMembers(role)) return [];
  return role === 'owner' ? ['owner', ...BELOW_OWNER] : BELOW_OWNER;
}

export const canManageRepositories = ({ member }: { member: boolean }, role: CompanyRole) =>
  member || canManageMembers(role);

/** From every project at once. */
export const canRemoveEverywhere = canManageMembers;

// A control that picks a member's role has one text for each choice: the word of a built-in role, "custom:" and the id
// of another one, or this for none of the member's own.
export const INHERIT = 'inherit';
const CUSTOM = 'custom:';

/** The fields of a request. */
export interface RoleChoice {
  role?: string;
  role_id?: string;
}

export const roleValue = (held?: { key: string; id?: string }) =>
  held?.key === 'custom' && held.id ? CUSTOM + held.id : (held?.key ?? INHERIT);

export function roleChoice(value: string): RoleChoice {
  if (value === INHERIT) return {};
  return value.startsWith(CUSTOM) ? { role_id: value.slice(CUSTOM.length) } : { role: value };
}

export const rolesFor = (roles: RoleRecord[], level: AccessScope['level']) =>
  level === 'company' ? roles : roles.filter(({ company_only }) => !company_only);

export function memberRoleName({ role, role_name }: { role: CompanyRole; role_name?: string }, roles?: RoleRecord[]) {
  if (role === 'custom') return role_name || BUILT_IN_NAMES.custom;
  return roles?.find(({ built_in, key }) => built_in && key === role)?.name ?? BUILT_IN_NAMES[role];
}
