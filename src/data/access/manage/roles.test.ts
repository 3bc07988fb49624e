/*
 * Covers who may change or give which role, the text that stands for a role in a picker, and the
 * names that members' roles are shown by.
 */
import { ROLES } from 'local-hub/sample/access';

import { canChangeMember, grantableRoles, memberRoleName, roleChoice, rolesFor, roleValue } from './roles';

test.each([
  ['owner', 'owner', true],
  ['admin', 'owner', false],
  ['admin', 'admin', true],
  ['member', 'guest', false],
] as const)('the role %s may change the role %s: %s', (viewer, member, may) =>
  expect(canChangeMember(viewer, member)).toBe(may),
);

test('nobody gives more than they hold', () => {
  // The owner's list is the admin's with "owner" in front, so the order counts too.
  expect(grantableRoles('owner')).toEqual(['owner', ...grantableRoles('admin')]);
  expect(grantableRoles('admin')).not.toContain('owner');
  expect(grantableRoles('custom')).toEqual([]);
});

// Each row goes both ways: the held role to its text, then that text to request fields.
// "custom:r7" loses its prefix and leaves the id "r7".
test.each([
  [undefined, 'inherit', {}],
  [{ key: 'admin' }, 'admin', { role: 'admin' }],
  [{ key: 'custom', id: 'r7' }, 'custom:r7', { role_id: 'r7' }],
])('the held role %j is the choice %s', (held, value, fields) => {
  expect(roleValue(held)).toBe(value);
  expect(roleChoice(value)).toEqual(fields);
});

test('some roles are for the company only', () => {
  // The company level gets the very same array, not a filtered copy.
  expect(rolesFor(ROLES, 'company')).toBe(ROLES);
  expect(rolesFor(ROLES, 'project').map(({ key }) => key)).toEqual(['admin', 'member', 'viewer', 'guest', 'custom']);
});

// The admin's name comes from the role record; the guest has no record here and falls back to the
// built-in name.
test.each([
  [{ role: 'custom' }, 'Custom role'],
  [{ role: 'custom', role_name: 'Release manager' }, 'Release manager'],
  [{ role: 'admin' }, 'Steward'],
  [{ role: 'guest' }, 'Guest'],
] as const)('%j is shown as %s', (member, name) => {
  const steward = { id: '1', key: 'admin', name: 'Steward', built_in: true, company_only: false };
  expect(memberRoleName(member, [steward])).toBe(name);
});
