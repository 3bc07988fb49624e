// The company's repositories with what they hold, and its link to GitHub. Times are ISO texts.

export interface Repository {
  id: string;
  name: string;
  source_url: string;
  /** The GitHub repository that it follows or came from. `error`: why the last check failed. */
  github?: { full_name: string; error?: string; checked_at?: string };
  /** Its name before it moved here. */
  moved_from?: string;
  synced_at?: string;
  created_at: string;
  /** "hosted" lives on the hub, "moved" came there from GitHub, "following" is a copy. */
  state: 'hosted' | 'moved' | 'following';
  /** Its content can be read once this is "ready". */
  copy_state: 'ready' | 'copying' | 'failed';
  sync_error?: string;
  /** Both are empty or missing while the repository is empty. */
  default_branch?: string;
  head_sha?: string;
  /** In a project's list: the branch that the project's work starts from. */
  base_branch?: string;
  project_ids: string[];
}

export interface RepositoryEntry {
  name: string;
  /** "dir" for a folder; any other word is a file. */
  type: string;
}

export interface RepositoryFile {
  /** Missing when the file is not shown. */
  text?: string;
  binary: boolean;
  too_large: boolean;
}

export interface CommitSummary {
  sha: string;
  /** The first line of its message. */
  title: string;
  author_name: string;
  at: string;
}

/** One page of a repository's history, the newest commit first. */
export interface HistoryPage {
  commits: CommitSummary[];
  more: boolean;
}

interface HistoryQuery {
  ref: string;
  page: number;
  path?: string;
  q?: string;
  author?: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /repositories': { answer: { repositories: Repository[] } };
    'GET /repositories/{id}': { answer: Repository };
    'GET /repositories/{id}/tree': { query: { ref: string; path?: string }; answer: { entries: RepositoryEntry[] } };
    'GET /repositories/{id}/file': { query: { ref: string; path: string }; answer: RepositoryFile };
    'GET /repositories/{id}/commits': { query: HistoryQuery; answer: HistoryPage };

    'GET /projects/{id}/repositories': { answer: { repositories: Repository[] } };
  }
}
