// The company's repositories and what they hold, as the hub copies it. Times are ISO texts.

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

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /repositories': { answer: { repositories: Repository[] } };
    'GET /repositories/{id}': { answer: Repository };
    'GET /repositories/{id}/tree': { query: { ref: string; path?: string }; answer: { entries: RepositoryEntry[] } };
    'GET /repositories/{id}/file': { query: { ref: string; path: string }; answer: RepositoryFile };
    'GET /projects/{id}/repositories': { answer: { repositories: Repository[] } };
  }
}
