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

export interface ScopeQuery {
  project_id?: string;
  repository_id?: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /me/permissions': { query: ScopeQuery; answer: { permissions: string[] } };
    'GET /roles': { answer: { roles: RoleRecord[] } };
  }
}
