// What chat screens read and change beside the conversations and messages that every screen shares
// (`core/hub/channels/records.ts`).
import type { Channel, MessageCard } from '@/core/hub/channels/records';
import type { LogEvent } from '@/core/session/log-event';

/** A session that its owner shared in a conversation, as the members there may read it. */
export interface SharedSession {
  title: string;
  /** Empty when unknown, as is the model. */
  owner_name: string;
  project_name: string;
  model: string;
  branch: string;
  events: LogEvent[];
}

export interface NewGroupChat {
  user_ids: string[];
  name?: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'POST /messages/{id}/reactions': { body: { emoji: string; on: boolean }; answer: void };
    'POST /groups': { body: NewGroupChat; answer: Channel };
    'PATCH /channels/{id}': { body: { name: string }; answer: Channel };
    'POST /channels/{id}/leave': { answer: void };
    'POST /channels/{id}/typing': { body: { thread_root_id?: string }; answer: void };
    'GET /channels/{id}/cards/{kind}/{ref_id}': { answer: MessageCard };
    'GET /channels/{id}/ref-candidates': { query: { q: string }; answer: { cards: MessageCard[] } };
    'GET /channels/{id}/sessions/{thread_id}': { answer: SharedSession };
    'PUT /channels/{id}/sessions/{thread_id}': { answer: void };
    'DELETE /channels/{id}/sessions/{thread_id}': { answer: void };
  }
}
