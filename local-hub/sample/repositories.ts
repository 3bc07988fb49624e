// The company's repositories: hosted on the hub, moved there, or followed on GitHub, in every state of their copy.
import type { GithubAccount, GithubRepository } from '@/data/repositories/manage/records';
import type { CommitSummary, Repository } from '@/data/repositories/records';

import type { CompanySeed } from '../seed';
import { TIDEWATER, userId } from './people';
import { API, FIRMWARE, MANUALS } from './repository-files';
import { ago, DAY, HOUR } from './times';

/**
 * A repository together with its contents, so that files, branches and commits can be answered
 * from this one record.
 */
export interface HubRepository extends Repository {
  /** By path. */
  files: Record<string, string | null>;
  /**
   * Names of branches, which may hold a slash, a percent sign or a hash, as "fix/50%#1" does.
   * Whoever puts one into an address has to encode it. The list is empty for a repository without
   * commits.
   */
  branches: string[];
  /** The newest first. */
  commits: CommitSummary[];
  /**
   * Ids of people as `userId` makes them, not bare names.
   */
  starredBy?: string[];
}

/**
 * Handed out in turn by `history`. Seven titles against four authors means that a pair of title
 * and author comes back only after 28 commits.
 */
const TITLES = [
  'Wait for the first temperature before the first level',
  'Save the last samples when the power goes',
  'Sleep between tries to reach the modem',
  'Trim the clock by temperature',
  'Say which sensor has failed',
  'Move the drivers to the new bus, and keep the eleven boards of the first series working, which have no DMA',
  'Fix a typo',
];
const AUTHORS = ['Mara Lindqvist', 'Yuki Tanabe', 'Jonas Okafor', 'Scout'];

/**
 * Makes `count` commits, the newest first: the first is two hours old, the next 21, then 40. The
 * sha comes from the commit's place counted from the oldest, so the oldest has 009e3779b1 four
 * times over, 40 characters in all. The padding to ten digits holds up to 414 commits; beyond that
 * a sha would grow longer. Since only the place counts, the oldest commits of two repositories
 * share their sha.
 */
const history = (company: CompanySeed, count: number): CommitSummary[] =>
  Array.from({ length: count }, (_, at) => ({
    sha: ((count - at) * 0x9e3779b1).toString(16).padStart(10, '0').repeat(4),
    title: TITLES[at % TITLES.length] ?? '',
    author_name: AUTHORS[at % AUTHORS.length] ?? '',
    at: ago(company, 2 * HOUR + at * 19 * HOUR),
  }));

interface RepositoryData {
  repositories: HubRepository[];
  /** By project and repository: "harbour/harbour-web". */
  baseBranches: Record<string, string>;
  githubAccounts: GithubAccount[];
  /**
   * Neither of the sample entries is among `repositories`, so they are there to be chosen from.
   */
  githubRepositories: GithubRepository[];
}

/**
 * The two helpers inside build on each other: `followed` calls `hosted` and changes what differs
 * for a copy from GitHub.
 */
export function sampleRepositories(company: CompanySeed): RepositoryData {
  // Fills in a whole repository, then lets `fields` replace any part of it. There are four commits
  // for each file: the fifteen files of the firmware give 60. Without files there are no commits,
  // and `head_sha` falls back to an empty string. `default_branch` and `branches` do not follow
  // from that, which is why tide-tables empties them itself.
  const hosted = (id: string, files: HubRepository['files'], fields: Partial<HubRepository>): HubRepository => {
    const commits = history(company, Object.keys(files).length * 4);
    return {
      id,
      name: id,
      source_url: '',
      state: 'hosted',
      copy_state: 'ready',
      default_branch: 'main',
      head_sha: commits[0]?.sha ?? '',
      created_at: ago(company, 300 * DAY),
      project_ids: [],
      files,
      branches: ['main', 'release/4.1', 'salt-water'],
      commits,
      ...fields,
    };
  };
  // `fields` comes last here too, so a caller can undo a default: calbench passes `synced_at:
  // undefined`, as its first copy is still under way. An object such as `github` is replaced
  // whole, not merged.
  const followed = (id: string, files: HubRepository['files'], fields: Partial<HubRepository>) => {
    const full_name = `tidewater-instruments/${id}`;
    return hosted(id, files, {
      state: 'following',
      source_url: `https://github.com/${full_name}`,
      github: { full_name, checked_at: ago(company, 4) },
      synced_at: ago(company, 4),
      ...fields,
    });
  };

  // Another company still gets all four keys, each of them empty, so callers need no check for a
  // missing one.
  if (company.id !== TIDEWATER) {
    return { repositories: [], baseBranches: {}, githubAccounts: [], githubRepositories: [] };
  }
  // Needed again because the relay passes its own `github` object with an error, which takes the
  // place of the one from `followed`.
  const full_name = 'tidewater-instruments/relay';
  return {
    repositories: [
      hosted('gauge-firmware', FIRMWARE, {
        project_ids: ['gauge', 'approval'],
        branches: ['main', 'salt-water', 'release/4.1', 'fix/50%#1'],
      }),
      hosted('harbour-api', API, {
        project_ids: ['harbour'],
        state: 'moved',
        moved_from: 'tidewater-instruments/api',
        starredBy: [userId('mara')],
      }),
      followed('harbour-web', { 'README.md': '# Harbour web\n' }, { project_ids: ['harbour'] }),
      followed('manuals', MANUALS, { project_ids: ['manuals'] }),
      followed('calbench', {}, { project_ids: ['calibration'], copy_state: 'copying', synced_at: undefined }),
      followed(
        'relay',
        {},
        {
          project_ids: ['relay'],
          copy_state: 'failed',
          sync_error: 'GitHub says that this repository does not exist, or that Orvane may not read it.',
          github: { full_name, error: 'Not found', checked_at: ago(company, 30) },
        },
      ),
      hosted('tide-tables', {}, { project_ids: ['harbour'], default_branch: '', head_sha: '', branches: [] }),
    ],
    baseBranches: { 'harbour/harbour-web': 'release/4.1' },
    githubAccounts: [{ installation_id: '4711', login: 'tidewater-instruments' }],
    githubRepositories: [
      { full_name: 'tidewater-instruments/website', private: false },
      { full_name: 'tidewater-instruments/buoy-tracker', private: true },
    ],
  };
}
