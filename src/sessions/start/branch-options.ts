// The branches that the sheets offer: to start from, and to go on with.
import type { Thread } from '@/core/session/thread';

import type { RailRepo } from './rail-repos';
import { baseOf } from './rail-repos';

export const THIS_CHECKOUT = 'this checkout';

export interface BranchOption {
  name: string;
  hint?: string;
  /** Why the branch cannot be taken. */
  unavailable?: string;
}

/**
 * The branches to go on with, the local ones first. `busy` says where a branch is checked out, as git allows that in
 * one folder only.
 */
export function continueOptions({ local, remote, found, current, worktrees = {} }: RailRepo) {
  const here = new Set(local);
  const folders = new Map(Object.entries(worktrees));
  return [...new Set([...local, ...remote])].map((name) => ({
    name,
    local: here.has(name),
    busy: folders.get(name) ?? (found && here.has(name) && name === current ? THIS_CHECKOUT : undefined),
  }));
}

export function baseChoices(repo: RailRepo): BranchOption[] {
  const own = baseOf(repo);
  const options = continueOptions(repo).map(({ name, local }) => ({
    name,
    hint: name === own ? 'default' : local ? undefined : 'origin',
  }));
  return own && !options.some(({ name }) => name === own) ? [{ name: own, hint: 'default' }, ...options] : options;
}

export function continueChoices(repo: RailRepo, sessions: readonly Pick<Thread, 'title' | 'repos'>[]): BranchOption[] {
  // The list is read backwards, so that the first session in a folder gives the title.
  const titles = new Map(sessions.toReversed().flatMap(({ title, repos }) => repos.map(({ path }) => [path, title])));
  return continueOptions(repo).map(({ name, local, busy }) => {
    if (busy === undefined) return { name, hint: local ? undefined : 'origin' };
    if (busy === THIS_CHECKOUT) return { name, unavailable: 'checked out here' };
    const where = titles.get(busy) || busy.split('/').filter(Boolean).slice(-2).join('/');
    return { name, unavailable: `checked out in ${where}` };
  });
}
