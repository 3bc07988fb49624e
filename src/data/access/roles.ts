// The roles of a company and what they let their holders do with other members.
import type { CompanyRole } from '@/core/hub/people/records';

export const ROLE_LABELS: Record<CompanyRole, string> = {
  owner: 'Owner',
  admin: 'Admin',
  member: 'Member',
  viewer: 'Viewer',
  guest: 'Guest',
  billing: 'Billing',
  custom: 'Custom role',
};

/** The names for roles that the hub sends without one. */
export const BUILT_IN_NAMES = ROLE_LABELS;

/** They manage the company's repositories too. */
export const canManageMembers = (role: CompanyRole) => role === 'owner' || role === 'admin';
