// What the addresses of OvGit's pages on the web ask for.
import type { OvGitFilter } from '../home';
import { OVGIT_FILTERS } from '../home';

export const OVGIT_TAB_LABELS = {
  code: 'Code',
  commits: 'Commits',
  branches: 'Branches',
  tags: 'Tags & releases',
  compare: 'Compare',
  pulls: 'Pull requests',
  activity: 'Activity',
  settings: 'Settings',
} as const;

/**
 * `Object.keys` is typed as plain strings, hence the cast. The tabs keep the order in which the
 * labels are written.
 */
export const OVGIT_TABS = Object.keys(OVGIT_TAB_LABELS) as (keyof typeof OVGIT_TAB_LABELS)[];

/**
 * "commit" and "search" can be asked for in an address but have no label, so they stay out of
 * `OVGIT_TABS`.
 */
const PAGES = [...OVGIT_TABS, 'commit', 'search'] as const;
const TEXTS = ['ref', 'path', 'file', 'sha', 'base', 'head', 'q', 'author'] as const;
/** The ways of looking at a file. */
const FLAGS = ['blame', 'source', 'raw'] as const;

export type OvGitSearch = { tab?: (typeof PAGES)[number] } & Partial<
  Record<(typeof TEXTS)[number], string> & Record<(typeof FLAGS)[number], true>
>;

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';

export function parseOvGitSearch(params: Record<string, unknown>): OvGitSearch {
  const tab = PAGES.find((page) => page === params.tab);
  // Without a known tab the rest of the address is dropped too, so `{ ref: 'main' }` gives `{}`.
  if (!tab) return {};
  const search: OvGitSearch = { tab };
  for (const name of TEXTS) {
    const value = params[name];
    if (isText(value)) search[name] = value;
  }
  for (const name of FLAGS) {
    // This loop has to follow the one over `TEXTS`, since a flag counts only once `search.file` is
    // set: `blame=1` without a file is ignored.
    if (search.file && [true, 'true', '1'].includes(params[name] as string)) search[name] = true;
  }
  return search;
}

export function parseOvGitHomeSearch(params: Record<string, unknown>): { q?: string; filter?: OvGitFilter } {
  // "all" is left out like an unknown filter, so both give a result without `filter`.
  const filter = OVGIT_FILTERS.find((one) => one !== 'all' && one === params.filter);
  return { ...(isText(params.q) && { q: params.q }), ...(filter && { filter }) };
}
