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
    'DELETE /me/picture': { answer: void };
  }
}
