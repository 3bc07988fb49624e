// The catalogue of permissions and the reasons of decisions, in words. No screen shows them yet.
import type { PermissionSet } from '../records';
import type { AccessDecision, Permission, PermissionCatalog } from './records';

/** `names` holds the names of projects and repositories by id. */
export function explainDecision(
  decision: AccessDecision,
  names: ReadonlyMap<string, string> = new Map(),
): string | undefined {
  const { source, allowed, role } = decision;
  const where = whereOf(decision, names);
  switch (source) {
    case 'owner':
      return 'Owners hold every permission';
    case 'override':
      return `${allowed ? 'Allowed' : 'Denied'} for them ${where}`;
    case 'team':
      return `On the team ${where}, with no project role of their own`;
    case 'inactive':
      return 'Not an active member';
    case 'unknown':
      return 'Not a permission Orvane knows';
    case 'role': {
      const holder = role ? `${role.name} role` : 'Their role';
      return `${holder}${where === COMPANY_WIDE ? '' : ` ${where}`}${allowed ? '' : " doesn't include it"}`;
    }
  }
}

const COMPANY_WIDE = 'company-wide';

function whereOf({ level = 'company', scope_id = '' }: AccessDecision, names: ReadonlyMap<string, string>): string {
  if (level === 'company') return COMPANY_WIDE;
  return `in ${names.get(scope_id) ?? `this ${level}`}`;
}

/** Every word of the search stands somewhere in the permission's words. */
export function matchesSearch({ name, label, description }: Permission, text: string): boolean {
  const words = `${name} ${label} ${description}`.toLowerCase();
  return text
    .toLowerCase()
    .split(/\s+/)
    .every((word) => words.includes(word));
}

/** The permissions that are searched for, by area. */
export const groupByArea = (
  { areas, permissions }: PermissionCatalog,
  text = '',
  keep: (permission: Permission) => boolean = () => true,
) =>
  areas
    .map((area) => ({
      ...area,
      permissions: permissions.filter((one) => one.area === area.name && matchesSearch(one, text) && keep(one)),
    }))
    .filter((group) => group.permissions.length > 0);

/** "12 of 40" */
export const share = (set: PermissionSet, { permissions }: PermissionCatalog) => `${set.size} of ${permissions.length}`;
