import { shortAgo } from '@/core/hub/time-words';
import { shortSha } from '@/data/repositories/words';
import { dotted } from '@/lib/dotted';
import { known } from '@/lib/known';

import { lastActivity, lives } from './home';
import type { BranchDetail, OvGitActivity, OvGitHomeItem, TagRecord } from './records';

export const OVGIT_TEXT = {
  title: 'OvGit',
  empty: 'No repositories yet.',
  emptyHint: "Make one in a project's Code section, or follow one on GitHub.",
  noMatch: 'Nothing matches.',
} as const;

/** The words for a pull request that the hub keeps itself. */
export const PULL_TEXT = {
  comments: 'Conversation',
  noComments: 'No comments yet.',
  importedBy: (name: string) => `${name} on GitHub`,
} as const;

export function repositorySubtitle(item: OvGitHomeItem): string {
  const { github, default_branch } = item.repository;
  const source = github ? `GitHub · ${github.full_name}` : 'Copy';
  return dotted(lives(item.repository) ? 'In Orvane' : source, default_branch, shortAgo(lastActivity(item)));
}

export function branchSubtitle(branch: BranchDetail): string {
  const counts = branch.default ? 'default' : `${branch.ahead} ahead, ${branch.behind} behind`;
  return dotted(branch.protected && 'protected', counts, branch.title, shortAgo(branch.at));
}

export const tagSubtitle = ({ tagger, at, sha }: TagRecord, ago: (time: string) => string) =>
  dotted(tagger, ago(at), shortSha(sha));

/** What stands after the name of whoever did it. Undefined for a kind that the app does not know. */
export function activityText({ kind, ref = '', number, title = '', forced }: OvGitActivity): string | undefined {
  const pull = `pull request #${number ?? ''} «${title}»`;
  const phrases = {
    push: `${forced ? 'force-pushed' : 'pushed'} to ${ref}`,
    'branch.created': `created branch ${ref}`,
    'branch.deleted': `deleted branch ${ref}`,
    'tag.created': `tagged ${ref}`,
    'tag.deleted': `deleted tag ${ref}`,
    'pull.opened': `opened ${pull}`,
    'pull.merged': `merged ${pull}`,
    'pull.closed': `closed ${pull}`,
    release: `published release ${title && title !== ref ? `${title} (${ref})` : ref}`,
  };
  return known(phrases, kind, undefined);
}

/** "device:build:7" is the kind "device" with the value "build:7". */
export function splitVia(via: string) {
  const [kind = '', ...value] = via.split(':');
  return { kind, value: value.join(':') };
}

/** How a change arrived; empty when there is nothing to say. */
export function viaText(via = ''): string {
  const { kind, value } = splitVia(via);
  const words = { agent: 'by an agent', token: `with the token ${value}`, device: `from ${value}`, ovgit: 'on OvGit' };
  return known(words, kind, '');
}

/** "Ada force-pushed to main from Studio". */
export const activityLine = (item: OvGitActivity) =>
  [item.actor || 'Someone', activityText(item) ?? 'made a change', viaText(item.via)].filter(Boolean).join(' ');
