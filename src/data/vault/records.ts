// The hub's vault. Its lists hold no values: each is asked for by itself, and the hub logs who asked.

export interface VaultStatus {
  enabled: boolean;
}

interface VaultItem {
  id: string;
  name: string;
  /** Whoever reveals the secret has to give a reason. */
  production: boolean;
  /** The person has a read grant. */
  can_read: boolean;
}

export interface VaultSecret extends VaultItem {
  /** "file", or else it is a text. */
  kind: string;
  /** "company", or else it is a project's. */
  scope: string;
  project_key?: string;
  description: string;
  /** The size and the name of a file; the name may be empty. */
  size_bytes: number;
  file_name: string;
  version: number;
}

export interface VaultPassword extends VaultItem {
  /** Both may be empty. */
  username: string;
  url: string;
}

export interface RevealedSecret {
  value?: string;
}

export interface RevealedPassword {
  password: string;
  notes: string;
}

export interface VaultFilter {
  scope?: string;
  project_id?: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /vault/status': { answer: VaultStatus };
    'GET /vault/secrets': { query: VaultFilter; answer: { secrets: VaultSecret[] } };
    'GET /vault/passwords': { query: { q?: string }; answer: { passwords: VaultPassword[] } };
    'POST /vault/secrets/{id}/reveal': { body: { reason?: string }; answer: RevealedSecret };
    'POST /vault/passwords/{id}/reveal': { body: { reason?: string }; answer: RevealedPassword };
  }
}
