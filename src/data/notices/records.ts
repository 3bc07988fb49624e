// What the hub tells one person beside their conversations and sessions. Times are ISO texts.

export type NoticeKind =
  | 'device_load'
  | 'device_memory'
  | 'device_disk'
  | 'device_offline'
  | 'usage_limit'
  | 'storage_limit'
  | 'agent_update'
  | 'deploy_failed'
  | 'secret_changed'
  | 'second_step_failing'
  | 'page_comment';

export interface HubNotice {
  id: string;
  kind: NoticeKind;
  severity: 'info' | 'warn' | 'danger';
  title: string;
  body?: string;
  /** Where it comes from, in a few words. */
  source?: string;
  /** The page of the hub's web client that it is about. */
  href: string;
  updated_at: string;
  /** Missing while it is unread. */
  read_at?: string;
  /** When the reason for the notice went away. */
  resolved_at?: string;
  muted_until?: string;
  /** Muted until its reason has gone. */
  muted_until_clears?: boolean;
}

export interface Notices {
  notices: HubNotice[];
  /** How many are unread. */
  unread: number;
}

export type NoticeChange =
  { read: boolean } | { mute: 'clears' } | { mute: 'until'; muted_until: string } | { mute: 'none' };

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /notices': { query: { history?: true }; answer: Notices };
    'POST /notices/read': { answer: void };
    'PATCH /notices/{id}': { body: NoticeChange; answer: void };
  }
}
