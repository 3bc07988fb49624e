import type { ThemeRecord } from '../records';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'POST /themes': { body: { doc: unknown }; answer: ThemeRecord };
    'PUT /themes/{id}': { body: { doc: unknown }; answer: ThemeRecord };
    'DELETE /themes/{id}': { answer: void };
    'PUT /themes/{id}/share': { body: { shared: boolean }; answer: ThemeRecord };
  }
}
