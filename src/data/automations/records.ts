// What starts by itself on the hub: jobs of members that run on a schedule or when something happens. Times are ISO
// texts.

/** When something runs. An agent's heartbeat is such a schedule as well. */
export interface Schedule {
  /** "interval", "daily", "once" or "cron", an event of the platform, or "none" for its triggers alone. */
  kind: string;
  interval_minutes: number;
  /** The minute of the day. */
  at_minute: number;
  /** The sum of its days' bits, see `DAYS`. */
  weekdays: number;
  run_at?: string;
  cron: string;
  /** Missing: the phone's own. */
  time_zone?: string;
  /** What a message has to mention. */
  word?: string;
  triggers?: AutomationTrigger[];
}

export type TriggerKind =
  | 'interval'
  | 'daily'
  | 'once'
  | 'cron'
  | 'orvane'
  | 'github'
  | 'linear'
  | 'jira'
  | 'sentry'
  | 'slack'
  | 'notion'
  | 'teams'
  | 'webhook';

/** A further thing that starts an automation. Each kind has fields of its own. */
export interface AutomationTrigger {
  /** Missing until it is saved. */
  id?: string;
  kind: TriggerKind;
  interval_minutes?: number;
  /** -1 when no time could be read. */
  at_minute?: number;
  weekdays?: number;
  run_at?: string;
  cron?: string;
  time_zone?: string;
  /** Missing or empty: any event. */
  event?: string;
  /** The company's connection through which the events come. */
  source_id?: string;
  filters?: TriggerFilter[];
  /** Calls of the webhook must be signed. */
  signed?: boolean;
}

export interface TriggerFilter {
  field: string;
  op: 'equals' | 'not_equals' | 'contains' | 'matches' | 'exists';
  /** Not with "exists". */
  value?: string;
}

/** Which runs to list. */
export interface RunFilter {
  status?: string;
  source?: string;
}

/** What a running automation wants to know from the person. */
export interface AutomationQuestion {
  run_id: string;
  /** Goes back with the answer as it came. */
  step: unknown;
  automation_name: string;
  asked_at: string;
  text: string;
  choices: string[];
  /** The session that the run works in. */
  thread_id?: string;
}

/** A report that an automation has sent to the person. */
export interface DigestItem {
  run_id: string;
  automation_name: string;
  owner_name: string;
  created_at: string;
  /** Markdown, see `digestParts`. */
  output: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /automation-questions': { answer: { questions: AutomationQuestion[] } };
    'POST /automation-runs/{id}/answer': { body: { step: unknown; choice: string }; answer: void };
    'GET /digests': { answer: { inbox: DigestItem[] } };
    'POST /digests/{run_id}/read': { answer: void };
  }
}
