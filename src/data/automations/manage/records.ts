// Automations are made, changed and looked after on the hub's web pages. No screen of the app does it yet: this folder
// is what one would need. Nothing reads the bodies and answers that have no type here.
import type { RunFilter, Schedule } from '../records';

export type DigestKind = 'usage' | 'people' | 'projects';

/** A job that a member keeps on the hub: it starts an agent session, or sends a report. */
export interface Automation extends Schedule {
  id: string;
  /** Missing: it belongs to the whole company. */
  project_id?: string;
  action: 'session' | 'digest';
  /** See `VISIBILITY_CHOICES`. */
  visibility: string;
  /** With "people". */
  visible_to: string[];
  owner_id: string;
  owner_name: string;
  /** The person is its owner. */
  yours: boolean;
  name: string;
  enabled: boolean;

  // The session that it starts.
  provider: string;
  account: string;
  model: string;
  effort: string;
  mode: string;
  prompt: string;
  worktree: boolean;
  /** "thread" posts into the session `thread_id` instead. */
  target: 'fresh' | 'thread';
  thread_id?: string;
  machine_id?: string;
  steps?: AutomationStep[];

  // What starts it, beside its schedule.
  label_id?: string;
  assignee_id?: string;
  channel_id?: string;
  /** Of a webhook's body. */
  filters: { path: string; op: string; value?: string }[];

  /** A run that was missed is made up for once. */
  catch_up: boolean;
  /** What happens when a run starts while the last one is still going. */
  concurrency: string;
  /** 0 for the default. */
  max_per_hour: number;
  /** A month; null for none. */
  budget_usd: number | null;
  /** What happens while its device is offline. */
  missed: string;
  wait_minutes: number;

  digest?: { kind: DigestKind; range: string; people?: string[]; projects?: string[]; figures: string[] };
  deliver?: { inbox: boolean; channel_id?: string; dm?: string[]; email: boolean; pin: boolean };
  created_at: string;
  updated_at: string;
}

/** What an automation is saved with. */
export type AutomationInput = Partial<
  Omit<Automation, 'id' | 'owner_id' | 'owner_name' | 'yours' | 'created_at' | 'updated_at'>
>;

export interface AutomationStep {
  kind: 'prompt' | 'checks' | 'question';
  text?: string;
  choices?: string[];
  timeout_minutes?: number;
  /** "always", "failed" or "is:" and an answer of the step before. Missing: when that step went well. */
  when?: string;
}

/** A ready-made automation. */
export interface AutomationRecipe {
  title: string;
  input: AutomationInput;
}

type InProject = { project_id?: string };

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /automations': { query: InProject; answer: { automations: Automation[] } };
    'POST /automations': { body: AutomationInput };
    'PUT /automations/{id}': { body: AutomationInput };
    'PATCH /automations/{id}': { body: { enabled: boolean } };
    'DELETE /automations/{id}': { answer: void };
    'POST /automations/{id}/run': { answer: unknown };
    'GET /automations/{id}/runs': { query: RunFilter; answer: { runs: object[] } };
    'GET /automations/{id}/deliveries': { answer: { deliveries: object[] } };
    'GET /automations/{id}/secret': { answer: unknown };
    'GET /automations/{id}/hooks': { answer: { hooks: object[] } };
    'POST /automations/{id}/hooks/{trigger_id}/rotate': { answer: unknown };
    'GET /automation-recipes': { answer: unknown };
    'GET /automation-history': { query: InProject & RunFilter; answer: { runs: object[] } };
    'GET /automation-limits': { query: InProject; answer: unknown };
    'PUT /automation-limits': { body: InProject & { max_running: number } };
    'POST /automation-runs/{id}/cancel': { answer: unknown };
    'POST /automation-runs/{id}/again': { answer: unknown };
    'POST /automation-runs/{id}/reply': { body: { text: string } };
    'GET /automation-sources': { answer: { sources: object[] } };
    'POST /automation-sources': { body: object };
    'DELETE /automation-sources/{id}': { answer: void };
    'GET /automation-sources/{id}/address': { answer: unknown };
    'GET /automation-sources/{id}/deliveries': { answer: { deliveries: object[] } };
    'POST /automation-sources/{id}/rotate': { answer: unknown };
  }
}
