// What OvGit, the hub's own git hosting, tells of a repository beyond its files. Times are ISO texts.
import type { CommitSummary, Repository } from '@/data/repositories/records';

export interface OvGitHomeItem {
  repository: Repository;
  /** The person who asks has starred it. */
  starred: boolean;
  open_pulls: number;
  last_push_at?: string;
}

export interface BranchDetail {
  name: string;
  default: boolean;
  protected: boolean;
  /** How many commits it is ahead of the default branch, and how many behind. */
  ahead: number;
  behind: number;
  /** The title, the author and the time of its newest commit. */
  title: string;
  at: string;
}

export interface TagRecord {
  name: string;
  /** The title of the tag's release, when it has one. */
  title?: string;
  tagger?: string;
  at: string;
  /** The commit that it points at. */
  sha: string;
}

export interface CommitDetail {
  title: string;
  /** The whole message, which begins with the title. */
  message: string;
  author_name: string;
  at: string;
  /** A unified diff. */
  patch?: string;
}

/** What a compared ref adds to a base. */
export interface CompareRecord {
  ahead: number;
  behind: number;
  /** The hub has cut the patch short. */
  truncated: boolean;
  commits: CommitSummary[];
  /** All that changed, also those that were cut from the patch. */
  files: unknown[];
  patch?: string;
}

export interface OvGitActivity {
  /** "push", "branch.created", "tag.deleted", "pull.merged", "release" and so on. */
  kind: string;
  /** A branch or a tag. */
  ref?: string;
  /** Of a pull request. */
  number?: number;
  /** Of a pull request or a release. */
  title?: string;
  forced?: boolean;
  /** The name of the person who did it. */
  actor?: string;
  /** How it arrived: "agent", "device:Studio". */
  via?: string;
  at: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /ovgit/repositories': { answer: { repositories: OvGitHomeItem[] } };
    'GET /repositories/{id}/branch-details': { answer: { branches: BranchDetail[] } };
    'GET /repositories/{id}/tags': { answer: { tags: TagRecord[] } };
    'GET /repositories/{id}/commits/{sha}': { answer: CommitDetail };
    'GET /repositories/{id}/compare': { query: { base: string; head: string }; answer: CompareRecord };
    'GET /repositories/{id}/activity': { answer: { items: OvGitActivity[] } };
  }
}
