import type { OrvanePull } from '../records';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /orvane-pulls/{id}/commits': { answer: unknown };
    'GET /orvane-pulls/{id}/stack': { answer: unknown };
    'PUT /orvane-pulls/{id}/auto-merge': { body: object; answer: OrvanePull };
    'DELETE /orvane-pulls/{id}/auto-merge': { answer: OrvanePull };
    'POST /orvane-pulls/{id}/revert': { answer: OrvanePull };
    'POST /orvane-pulls/{id}/land-stack': { body: object; answer: unknown };
  }
}
