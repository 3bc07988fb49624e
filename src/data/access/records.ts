// What members may do. A member holds a role at a scope, a role is a set of permissions, and an override allows or denies
// one permission for one member. The hub decides; the app only hides what would be refused.

/** Where a question or a role applies. */
export type AccessScope = { level: 'company'; id?: undefined } | { level: 'project' | 'repository'; id: string };

/** The names of what the person may do at one scope, such as "session.start". */
export type PermissionSet = ReadonlySet<string>;

export interface RoleRecord {
  id: string;
  /** The word of a built-in role, "custom" for a role that the company made. */
  key: string;
  name: string;
  built_in: boolean;
  /** It cannot be held in a project or repository. */
  company_only: boolean;
}

export interface Permission {
  name: string;
  label: string;
  description: string;
  /** The name of its area. */
  area: string;
}

export interface PermissionCatalog {
  /** In the order to show. */
  areas: { name: string; label: string }[];
  permissions: Permission[];
}

/** Why a member may do something or not. */
export interface AccessDecision {
  /** Where it was decided. */
  level?: AccessScope['level'];
  scope_id?: string;
  /** "owner", "override", "team", "inactive", "unknown" or "role". */
  source: string;
  allowed: boolean;
  /** With the source "role". */
  role?: { name: string };
}

export interface ScopeQuery {
  project_id?: string;
  repository_id?: string;
}

interface Place {
  level: AccessScope['level'];
  scope_id?: string;
}

export interface GrantBody extends Place {
  role?: string;
  role_id?: string;
}

export interface OverrideBody extends Place {
  permission: string;
  effect: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /me/permissions': { query: ScopeQuery; answer: { permissions: string[] } };
    'GET /roles': { answer: { roles: RoleRecord[] } };

    // No screen asks for these yet, and nothing reads the bodies and answers that have no type here.
    'GET /permissions': { answer: PermissionCatalog };
    'POST /roles': { body: object; answer: unknown };
    'PATCH /roles/{role_id}': { body: object; answer: unknown };
    'DELETE /roles/{role_id}': { answer: void };
    'GET /members/{user_id}/grants': { answer: unknown };
    'PUT /members/{user_id}/grants': { body: GrantBody; answer: unknown };
    'PUT /members/{user_id}/overrides': { body: OverrideBody; answer: unknown };
    'GET /members/{user_id}/access': { query: ScopeQuery; answer: { decisions: AccessDecision[] } };
    'GET /access-log': { query: { user_id?: string; limit: number }; answer: { entries: unknown[] } };
  }
}
