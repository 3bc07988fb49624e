// An agent session, as the hub sends it. Times are ISO texts.

export type ThreadState = 'waiting' | 'working' | 'starting' | 'failed' | 'idle' | 'offline' | 'archived';

export interface ThreadRepo {
  name: string;
  path: string;
  branch: string;
  /** Empty when the branch has no base. */
  base: string;
}

export interface Thread {
  id: string;
  /** Empty until the session has one. */
  title: string;
  state: ThreadState;
  /** The person has not seen its latest turn. */
  unread: boolean;
  created_at: string;
  updated_at: string;
  /** The number of its newest log event. */
  last_seq: number;
  machine_id: string;
  project_id?: string;
  issue_id?: string;
  /** "company" for a company session, which cannot be moved to another device. */
  scope: string;
  provider: string;
  /** The runner account on the machine; empty for the provider's default login. */
  account: string;
  /** Empty for the agent's default. */
  model: string;
  /** Empty when none was chosen. */
  effort: string;
  mode: string;
  branch: string;
  repos: ThreadRepo[];
  work_dir: string;
  /** The working folder is a separate git worktree. */
  worktree: boolean;
  /** The folder it was started in; empty when none. */
  folder: string;
  todos?: { done: number; total: number; doing?: string };
  /** An idle session with jobs is shown as waiting for them. */
  background_jobs: number;
  pinned_at?: string;
  pin_order?: number;
  /** When the session was put away as done. */
  settled_at?: string;
  /** Until then the session is hidden from the active lists. */
  snoozed_until?: string;
  archived_at?: string;
  chief_chat: boolean;
  /** A guest's session: it only reads and answers. */
  wake_guest: boolean;
  /** The device restarted in the middle of a turn. At this time the turn goes on by itself. */
  continue_at?: string;
  continue_device?: string;
  offline_busy: boolean;
  /** The person has asked for a stop while the device was away. It follows when the device comes back. */
  stop_kept: boolean;
  /** The device that the session is being handed to. */
  moving_to?: string;
  /** "ready", "sending", "starting", or any other word for the first step. */
  moving_step?: string;
}
