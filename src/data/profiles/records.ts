// How people show themselves to others, the same in every company that they belong to. No screen reads the fields of a
// profile or a look yet: they pass through as they are.
import type { WireRecord } from '@/lib/wire-data';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'PUT /me/profile': { body: WireRecord; answer: WireRecord };
  }
}
