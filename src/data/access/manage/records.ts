import type { AccessScope, ScopeQuery } from '../records';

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
