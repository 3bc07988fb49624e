// The company's own agents, as the hub sends them. An agent is a member as well, with the same id. Times are ISO texts.
import type { ThreadState } from '@/core/session/thread';
import type { Schedule } from '@/data/automations/records';
import type { IssueRecord } from '@/data/issues/records';

export interface CustomAgent {
  id: string;
  name: string;
  /** The agent's role; may be empty. */
  title: string;
  /** An emoji or up to two letters. Empty: the initials of its name stand in. */
  avatar: string;
  /** The name of a colour, see `AGENT_COLORS`. */
  color: string;
  personality: string;
  instructions: string;
  provider: string;
  /** Empty for a device's default login, else a login's id or label, or a subscription (`isSubscription`). */
  account: string;
  /** Empty for the account's default. */
  model: string;
  effort: string;
  /** See `AGENT_MODES`. */
  mode: string;
  /** The one device that it may run on. */
  machine_id?: string;
  /** A month, in dollars; 0 for no limit. */
  budget_usd: number;
  spend: AgentSpend;
  answers_to: AnswersTo;
  /** Whom the agent answers to when that is set to "people". */
  answer_user_ids: string[];
  /** The same for "projects". */
  answer_project_ids: string[];
  /** How many may run at the same time. */
  max_sessions: number;
  tools: unknown[];
  designer?: boolean;
  skills: AgentSkill[];
  /** See `AGENT_STATUS`. */
  status: string;
  /** Why it is paused; empty while it may work. */
  paused: string;
  heartbeat_on: boolean;
  next_beat_at?: string;
  /** False for an agent that has been retired: nothing can be done with it. */
  active: boolean;
  /** The person may write to it. */
  can_answer: boolean;
  /** The person may pause and wake it. */
  can_edit: boolean;
  /** How many of its sessions are at work. */
  working: number;
}

export type AnswersTo = 'people' | 'projects' | 'company';

/** What the agent has spent this month. */
export interface AgentSpend {
  usd: number;
  sessions: number;
  /** Turns that had no price. */
  unpriced: number;
}

export interface AgentSkill {
  name: string;
  description: string;
  /** Where it was taken from. */
  source: string;
  /** Passed on as they came. */
  files: unknown;
}

/** The schedule on which an agent wakes by itself. */
export interface AgentHeartbeat extends Pick<Schedule, 'interval_minutes' | 'at_minute' | 'weekdays' | 'cron'> {
  enabled: boolean;
  kind: 'interval' | 'daily' | 'cron';
  time_zone: string;
  /** Empty for the default one. */
  prompt: string;
  machine_id?: string;
  project_id?: string;
  catch_up: boolean;
  next_run_at?: string;
}

/** One wake of an agent. */
export interface HeartbeatRun {
  id: string;
  /** See `BEAT_STATUS`. */
  status: string;
  /** What woke the agent, see `BEAT_SOURCE`. */
  source: string;
  created_at: string;
  detail?: string;
  /** The session that it worked in. */
  thread_id?: string;
}

export interface HeartbeatLog {
  heartbeat?: AgentHeartbeat | null;
  runs: HeartbeatRun[];
}

/** A device that the agent can run on. */
export interface AgentDevice {
  id: string;
  name: string;
  owner_name: string;
  online: boolean;
}

export interface AgentWork {
  /** The issues that the agent is to do. */
  issues: (Pick<IssueRecord, 'id' | 'title' | 'ref' | 'state' | 'priority'> & { project_key: string })[];
  sessions: AgentSession[];
}

export interface AgentSession {
  id: string;
  title: string;
  /** The agent only talks, and works on no project. */
  chat: boolean;
  project_key: string;
  /** The heartbeat started it. */
  heartbeat: boolean;
  updated_at: string;
  cost_usd: number;
  state: ThreadState;
}

export interface AgentMemory {
  id: string;
  kind: string;
  /** The agent kept it itself. */
  by_agent: boolean;
  created_at: string;
  title: string;
  /** May be empty. */
  body: string;
}

/** A provider's plan that devices are signed in to. */
export interface AgentSubscription {
  /** What the `account` of an agent says for it. */
  id: string;
  /** May be empty. */
  name: string;
  /** The login on each device. */
  devices: { account: string; machine_name: string }[];
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /custom-agents': { query: { retired?: true }; answer: { agents: CustomAgent[] } };
    'GET /custom-agents/{id}': { answer: CustomAgent };
    'GET /custom-agents/{id}/devices': { answer: { devices: AgentDevice[] } };
    'GET /custom-agents/{id}/work': { answer: AgentWork };
    'GET /custom-agents/{id}/heartbeat': { answer: HeartbeatLog };
    'GET /custom-agents/{id}/memories': { answer: { memories: AgentMemory[] } };
    'PUT /custom-agents/{id}/pause': { body: { paused: boolean }; answer: CustomAgent };
    'POST /custom-agents/{id}/heartbeat/run': { answer: HeartbeatRun };
  }
}
