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

export interface RepositoryBranch {
  name: string;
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

/** An account on GitHub that the company has let Orvane into. */
export interface GithubAccount {
  installation_id: string;
  login: string;
}

export interface GithubRepository {
  full_name: string;
  private: boolean;
}

/** Which repository on GitHub a project shall follow. */
export interface GithubFollow {
  full_name: string;
}

interface GithubPull {
  number: number;
  title: string;
  state: string;
  url: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /repositories': { answer: { repositories: Repository[] } };
    'GET /repositories/{id}': { answer: Repository };
    /** `confirm`: the name of a repository that lives on the hub, as the person typed it. */
    'DELETE /repositories/{id}': { query: { confirm?: string }; answer: void };
    'POST /repositories/{id}/sync': { body: { token?: string }; answer: Repository };
    'POST /repositories/{id}/move-issues': { answer: void };
    'GET /repositories/{id}/branches': { answer: { branches: RepositoryBranch[] } };
    'GET /repositories/{id}/tree': { query: { ref: string; path?: string }; answer: { entries: RepositoryEntry[] } };
    'GET /repositories/{id}/file': { query: { ref: string; path: string }; answer: RepositoryFile };
    'GET /repositories/{id}/commits': { query: HistoryQuery; answer: HistoryPage };
    'GET /repositories/{id}/pull-requests': { answer: { pull_requests: GithubPull[] } };

    'GET /projects/{id}/repositories': { answer: { repositories: Repository[] } };
    'POST /projects/{id}/repositories': { body: { source_url: string }; answer: Repository };
    'POST /projects/{id}/repositories/github': { body: GithubFollow; answer: Repository };
    'PUT /projects/{id}/repositories/{repository_id}': { answer: void };
    'PATCH /projects/{id}/repositories/{repository_id}': { body: { base_branch: string }; answer: void };
    'DELETE /projects/{id}/repositories/{repository_id}': { answer: void };

    'GET /github': { answer: { accounts: GithubAccount[] } };
    'GET /github/repositories': { answer: { repositories: GithubRepository[] } };
    'GET /github/connect/accounts': { answer: { accounts: GithubAccount[] } };
    'POST /github/connect/accounts/{installation_id}': { answer: void };
    'DELETE /github/installations/{installation_id}': { answer: void };
  }
}
