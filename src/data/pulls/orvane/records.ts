// Pull requests that the hub keeps itself. Each comes from a session, and from there its author merges it.
import type { ByAgent } from '@/core/hub/people/records';

export interface OrvanePull {
  id: string;
  /** "!12" in its project. */
  number: number;
  title: string;
  state: 'open' | 'closed' | 'merged';
  /** Missing when the author has left. */
  author_id?: string;
  /** An ISO text. */
  updated_at: string;
  /** Its repository among those of the session; empty when the session lists none. */
  repo: string;
  /** Its branch, and the one that it goes into. */
  head: string;
  base: string;
  /** Markdown; may be empty. */
  body: string;
  /** The commit that the base on origin moved to; empty before the merge. */
  merged_sha: string;
  project_id: string;
  mine: boolean;
  /** Missing once the session is deleted. */
  thread_id?: string;
}

/** The changes are read from the device of the session. While that is offline the hub answers 503. */
export interface OrvanePullChanges {
  /** A unified diff of the branch against its base. */
  diff: string;
  /** The diff was too long and was cut. */
  truncated: boolean;
}

export interface OrvanePullComment extends ByAgent {
  id: string;
  /** Markdown. */
  body: string;
  /** May be empty. */
  author_name: string;
  /** Missing for a comment that came from elsewhere. */
  author_id?: string;
  /** It came from GitHub with the repository. */
  imported: boolean;
  created_at: string;
}

export interface NewOrvanePull {
  title: string;
  body?: string;
  /** Without one it goes into the default branch of origin. */
  base?: string;
  repo?: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /orvane-pulls': { query: { state: 'open' | 'all'; project_id?: string }; answer: { pulls: OrvanePull[] } };
    'GET /orvane-pulls/{id}': { answer: OrvanePull };
    'PATCH /orvane-pulls/{id}': { body: { state: 'open' | 'closed' }; answer: OrvanePull };
    'GET /orvane-pulls/{id}/changes': { answer: OrvanePullChanges };
    'GET /orvane-pulls/{id}/comments': { answer: { comments: OrvanePullComment[] } };
    'POST /orvane-pulls/{id}/merge': { answer: OrvanePull };
    'GET /threads/{id}/orvane-pulls': { answer: { pulls: OrvanePull[] } };
    'POST /threads/{id}/orvane-pulls': { body: NewOrvanePull; answer: OrvanePull };
  }
}
