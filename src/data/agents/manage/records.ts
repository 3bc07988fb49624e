// Agents are made, changed and taught on the hub's web pages. No screen of the app does it yet: this folder is what one
// would need. Nothing reads the bodies and answers that have no type here.
import type { AgentHeartbeat, AgentSubscription, CustomAgent } from '../records';

type WorkedOutByTheHub =
  | 'id'
  | 'spend'
  | 'status'
  | 'paused'
  | 'heartbeat_on'
  | 'next_beat_at'
  | 'active'
  | 'can_answer'
  | 'can_edit'
  | 'working';

/** What an agent is saved with. Only the list that fits `answers_to` goes along. */
export type AgentInput = Omit<CustomAgent, WorkedOutByTheHub | 'answer_user_ids' | 'answer_project_ids'> &
  Partial<Pick<CustomAgent, 'answer_user_ids' | 'answer_project_ids'>>;

/** What a heartbeat is saved with. Only the fields of its kind go along. */
export type HeartbeatInput = Pick<AgentHeartbeat, 'enabled' | 'time_zone' | 'prompt' | 'catch_up'> &
  Partial<Pick<AgentHeartbeat, 'interval_minutes' | 'at_minute' | 'weekdays' | 'cron'>> & {
    kind: string;
    /** Wakes the agent also when nothing waits for it. */
    wake_idle: boolean;
  };

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /custom-agents/subscriptions': { answer: { subscriptions: AgentSubscription[] } };
    'GET /custom-agents/{id}/chats': { answer: { chats: object[] } };
    'POST /custom-agents': { body: AgentInput };
    'PUT /custom-agents/{id}': { body: AgentInput };
    'DELETE /custom-agents/{id}': { answer: void };
    'POST /custom-agents/{id}/restore': { answer: unknown };
    'POST /custom-agents/{id}/fire': { body: { name: string } };
    'PUT /custom-agents/{id}/heartbeat': { body: HeartbeatInput };
    'POST /custom-agents/{id}/memories': { body: object };
    'DELETE /custom-agents/{id}/memories/{memory_id}': { answer: void };
  }
}
