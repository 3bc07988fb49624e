// How people show themselves to others, the same in every company that they belong to. No screen reads the fields of a
// profile or a look yet: they pass through as they are.
import type { WireRecord } from '@/lib/wire-data';

export interface PersonLook extends WireRecord {
  /** The same in every company. */
  person_id: string;
  /** The person's ids as a member. */
  user_ids: string[];
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /people/looks': { answer: { people: PersonLook[] } };
    'GET /people/{person_id}/profile': { answer: WireRecord };
    'GET /me/profile': { answer: WireRecord };
    'PUT /me/profile': { body: WireRecord; answer: WireRecord };
    'DELETE /me/picture': { answer: void };
  }
}
