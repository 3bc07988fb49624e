import { shortAgo } from '@/core/hub/time-words';
import { shortSha } from '@/data/repositories/words';
import { dotted } from '@/lib/dotted';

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
  switch (kind) {
    case 'push':
      return `${forced ? 'force-pushed' : 'pushed'} to ${ref}`;
    case 'branch.created':
      return `created branch ${ref}`;
    case 'branch.deleted':
      return `deleted branch ${ref}`;
    case 'tag.created':
      return `tagged ${ref}`;
    case 'tag.deleted':
      return `deleted tag ${ref}`;
    case 'pull.opened':
      return `opened ${pull}`;
    case 'pull.merged':
      return `merged ${pull}`;
    case 'pull.closed':
      return `closed ${pull}`;
    case 'release':
      return `published release ${title && title !== ref ? `${title} (${ref})` : ref}`;
  }
}

/** "device:build:7" is the kind "device" with the value "build:7". */
export function splitVia(via: string) {
  const [kind = '', ...value] = via.split(':');
  return { kind, value: value.join(':') };
}

/** How a change arrived; empty when there is nothing to say. */
export function viaText(via = ''): string {
  const { kind, value } = splitVia(via);
  switch (kind) {
    case 'agent':
      return 'by an agent';
    case 'token':
      return `with the token ${value}`;
    case 'device':
      return `from ${value}`;
    case 'ovgit':
      return 'on OvGit';
    default:
      return '';
  }
}

/** "Ada force-pushed to main from Studio". */
export const activityLine = (item: OvGitActivity) =>
  [item.actor || 'Someone', activityText(item) ?? 'made a change', viaText(item.via)].filter(Boolean).join(' ');
