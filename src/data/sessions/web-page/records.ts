import type { ThreadState } from '@/core/session/thread';

/** A short conversation beside a session, and a session itself. */
export interface SideChat {
  id: string;
  state: ThreadState;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /projects/{id}/graph/touched': { answer: unknown };
    'POST /threads/{id}/plans': { body: object; answer: unknown };
    'POST /threads/{id}/restart': { query: { force?: true }; answer: unknown };
    'GET /threads/{id}/servers': { answer: unknown };
    'GET /threads/{id}/side-chats': { answer: { chats: SideChat[] } };
    'POST /threads/{id}/side-chats': { body: object; answer: SideChat };
    'DELETE /threads/{id}/side-chats/{side_id}': { answer: void };
    'POST /threads/{id}/side-chats/{side_id}/messages': { body: { text: string }; answer: unknown };
    'POST /threads/{id}/side-chats/{side_id}/stop': { answer: unknown };
    'POST /threads/{id}/side-chats/{side_id}/continue': { answer: unknown };
  }
}
