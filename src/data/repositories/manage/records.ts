import type { Repository } from '../records';

export interface RepositoryBranch {
  name: string;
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
    /** `confirm`: the name of a repository that lives on the hub, as the person typed it. */
    'DELETE /repositories/{id}': { query: { confirm?: string }; answer: void };
    'POST /repositories/{id}/sync': { body: { token?: string }; answer: Repository };
    'POST /repositories/{id}/move-issues': { answer: void };
    'GET /repositories/{id}/branches': { answer: { branches: RepositoryBranch[] } };
    'GET /repositories/{id}/pull-requests': { answer: { pull_requests: GithubPull[] } };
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
