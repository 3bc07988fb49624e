import type { CompanyRole } from '@/core/hub/people/records';

/** One of the companies that the person belongs to. */
export interface Company {
  id: string;
  name: string;
  /** How many there are. */
  projects: number;
  /** How many people belong to it. */
  members: number;
  role: CompanyRole;
  /** The one that the person is in now. */
  current: boolean;
}

/** Exactly one of them. */
export interface LocateQuery {
  project_key?: string;
  thread_id?: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /companies': { answer: { companies: Company[] } };
    'POST /companies/{id}/switch': { answer: void };
    'PATCH /companies/{id}': { body: { name: string }; answer: void };
    'POST /companies/{id}/keep-name': { answer: void };
  }
}
