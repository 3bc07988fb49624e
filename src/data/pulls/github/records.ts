// Pull requests on GitHub. The hub follows them and acts on them through its own access. Times are ISO texts.

export interface GitHubPull {
  /** The hub's own id of the pull request. */
  id: string;
  /** "#34" on GitHub. */
  number: number;
  title: string;
  /** Its page on GitHub. */
  url: string;
  /** A merged pull request is "closed" as well. */
  state: 'open' | 'closed';
  draft: boolean;
  merged: boolean;
  /** Its branch. */
  head_ref: string;
  /** The branch that it goes into. */
  base_ref: string;
  author_login: string;
  /** Missing when the author is not known as a member of the company. */
  author_id?: string;
  updated_at: string;
}

export interface PullChecks {
  failed: number;
  pending: number;
  passed: number;
  /** The names of the checks that failed. */
  failing: string[];
}

export interface PullReviews {
  /** Who asked for changes, by name. */
  changes_requested: string[];
  approvals: number;
}

/** A pull request as it stands in the lists of the company and of a session. */
export interface CompanyPull {
  pull_request: GitHubPull;
  repository_id: string;
  repository_name: string;
  /** The repository's owner and name on GitHub. */
  full_name: string;
  /** The sessions that are linked to it. */
  sessions: { id: string; title: string }[];
  needs_my_review: boolean;
  mine: boolean;
  /** Ready to merge. */
  ready: boolean;
  checks: PullChecks;
  reviews: PullReviews;
  /** GitHub's word; "dirty" when it conflicts with its base. */
  mergeable_state: string;
  /** Its newest commit. */
  head_sha?: string;
}

export interface GitHubPullDetail {
  item: CompanyPull;
  /** Markdown; may be empty. */
  body: string;
  check_runs: CheckRun[];
  /** The oldest first. */
  timeline: GitHubRemark[];
}

export interface CheckRun {
  name: string;
  /** "completed" once it is done. */
  status: string;
  /** How it ended: "success", "failure", "timed_out", "cancelled", "skipped", "neutral" or "action_required". */
  conclusion: string;
}

/** A review or a comment. */
export interface GitHubRemark {
  /** "review" for a review. */
  kind: string;
  author_login: string;
  created_at: string;
  body: string;
  /** Of a review: "approved", "changes_requested", "commented" or "dismissed". */
  state: string;
  /** The file that a comment is on; empty when none. */
  path: string;
}

export interface GitHubPullFile {
  filename: string;
  /** Its hunks without a file header. Missing or empty when it is binary or too large. */
  patch?: string;
  additions: number;
  deletions: number;
}

/** What the person may do with one pull request. */
export interface PullAbilities {
  /** Review it, comment on it, close it and so on. */
  may_act: boolean;
  /** Why the person may not act; empty when they may. */
  why: string;
  may_merge: boolean;
  why_merge: string;
  mine: boolean;
  /** The ways of merging that the repository allows. */
  methods: string[];
  /** Drafts of the commit's words. */
  merge_title: string;
  merge_message: string;
  squash_title: string;
  squash_message: string;
  /** Whether "Delete the branch" is chosen at first. */
  delete_branch: boolean;
  can_delete_branch: boolean;
  /** What the hub adds to the message of the merge commit; may be empty. */
  trailer: string;
  /** What GitHub lets the hub do in this repository. */
  access?: GitHubAccess;
}

export interface GitHubAccess {
  /** Missing counts as true. */
  ready?: boolean;
  /** The permissions that the hub's app on GitHub lacks, and those that the company has not granted it yet. */
  app_lacks: string[];
  installation_lacks: string[];
}

export type MergeMethod = 'merge' | 'squash' | 'rebase';
export type ReviewEvent = 'comment' | 'approve' | 'request_changes';

/** `sha` is the commit that the person saw: the hub refuses when there is a newer one. */
export type PullActionBody =
  | { action: 'ready' | 'close' | 'reopen' }
  | { action: 'comment'; body: string }
  | { action: 'update_branch'; sha?: string }
  | { action: 'review'; event: ReviewEvent; body?: string; sha?: string }
  | MergeBody;

export interface MergeBody {
  action: 'merge';
  method: MergeMethod;
  title?: string;
  message?: string;
  delete_branch: boolean;
  sha?: string;
}

/** Something that the hub has done, or is asked to do, on GitHub. */
export interface PullAction {
  id: string;
  /** "merge", "review", "comment" and so on. */
  action: string;
  /** "asked" while an agent waits for the person's answer, then "declined" or "running", and "ok" or "error" at the end. */
  status: string;
  /** A review's verdict, a merge's method, the new base of a pull request that moved. */
  details: { event?: string; method?: string; base?: string };
  /** "agent" when an agent did or asked it. */
  via: string;
  /** Of the agent's session. */
  thread_title?: string;
  /** For whom it was done. */
  user_name: string;
  created_at: string;
  /** Why GitHub refused; empty otherwise. */
  error: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /pull-requests': {
      query: { state: 'open' | 'closed' | 'all' };
      answer: { pull_requests: CompanyPull[] };
    };
    'GET /pull-requests/{id}': { answer: GitHubPullDetail };
    'GET /pull-requests/{id}/files': { answer: { files: GitHubPullFile[] } };
    'GET /pull-requests/{id}/abilities': { answer: PullAbilities };
    'GET /pull-requests/{id}/actions': { answer: { actions: PullAction[] } };
    'POST /pull-requests/{id}/actions': { body: PullActionBody; answer: PullAction };
    'POST /pull-request-actions/{id}/answer': { body: { allow: boolean }; answer: PullAction };
    'GET /threads/{id}/pull-requests': { answer: { pull_requests: CompanyPull[] } };
  }
}
