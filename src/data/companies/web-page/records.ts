import type { LocateQuery } from '../records';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /companies/{id}/contents': { answer: unknown };
    'GET /companies/locate': { query: LocateQuery; answer: unknown };
    'POST /companies': { body: { name: string }; answer: unknown };
    'POST /companies/{id}/leave': { answer: void };
    'DELETE /companies/{id}': { query: { confirm: string }; answer: void };
    'POST /companies/{id}/transfer': { body: { user_id: string; confirm: string }; answer: void };
    'POST /company-invitations/{id}/accept': { answer: void };
  }
}
