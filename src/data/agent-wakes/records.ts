/** What became of an agent that somebody has asked for something: in a chat, on an issue or on a pull request. */
export interface AgentWake {
  id: string;
  /** The agent's id, which is its member id. */
  agent_id: string;
  agent_name: string;
  // The message or comment that woke the agent. Without either it was the issue itself.
  message_id?: string;
  comment_id?: string;
  pull_comment_id?: string;
  /** "pending", "started", "sent", "queued" or "idle". Any other word means that the agent did not start. */
  status: string;
  /** "guest" for an agent that only reads and answers; any other word for one that works with its own settings. */
  profile: string;
  /** A guest that somebody has allowed to do the work after all. */
  upgraded: boolean;
  /** The person may allow the guest to do the work. */
  can_upgrade: boolean;
  /** May be empty. */
  asker_name?: string;
  ask_text?: string;
  /** The hub's words when it is idle or did not start; may be empty. */
  detail: string;
  /** "asking": the agent did not start, as it does not answer to the person who asked. */
  next_step?: string;
  /** The person may open the session. */
  can_open: boolean;
  thread_id?: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /channels/{id}/agent-wakes': { answer: { wakes: AgentWake[] } };
    'GET /issues/{id}/agent-wakes': { answer: { wakes: AgentWake[] } };
    'GET /orvane-pulls/{id}/agent-wakes': { answer: { wakes: AgentWake[] } };
    'POST /agent-wakes/{id}/upgrade': { body: { ask_text: string }; answer: void };
  }
}
