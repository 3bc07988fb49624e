/*
 * Adds the request for the newest release to the hub's typed calls.
 */
import type { ReleaseManifest } from '../records';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /releases/latest': { query: { platform: string }; answer: ReleaseManifest };
  }
}
