import type { CompanyPull, GitHubPull, PullAbilities } from './records';

/** An open pull request with nothing special about it. */
export const testPull = (pull: Partial<GitHubPull> = {}, row: Partial<CompanyPull> = {}): CompanyPull => ({
  pull_request: {
    id: 'pull',
    number: 34,
    title: 'Tides',
    url: '',
    state: 'open',
    draft: false,
    merged: false,
    head_ref: 'tides',
    base_ref: 'main',
    author_login: 'ada',
    updated_at: '2026-06-10T12:00:00Z',
    ...pull,
  },
  repository_id: 'web',
  repository_name: 'web',
  full_name: 'tidewater/web',
  sessions: [],
  needs_my_review: false,
  mine: false,
  ready: false,
  checks: { failed: 0, pending: 0, passed: 0, failing: [] },
  reviews: { changes_requested: [], approvals: 0 },
  mergeable_state: 'clean',
  ...row,
});

/** Everything is allowed. */
export const testAbilities = (fields: Partial<PullAbilities> = {}): PullAbilities => ({
  may_act: true,
  why: '',
  may_merge: true,
  why_merge: '',
  mine: false,
  methods: ['squash'],
  merge_title: 'Merge',
  merge_message: 'All of it',
  squash_title: 'Squash',
  squash_message: 'One of it',
  delete_branch: true,
  can_delete_branch: true,
  trailer: '',
  ...fields,
});
