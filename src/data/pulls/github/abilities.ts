// What the person may do with a pull request on GitHub, and why not.
import { listed } from '@/lib/listed';

import type { CompanyPull, GitHubAccess, PullAbilities } from './records';

export interface Ability {
  /** There is a control for it. */
  shown: boolean;
  may: boolean;
  /** Why not, when that is known. */
  why?: string;
}

type AbilityName = 'merge' | 'ready' | 'review' | 'update' | 'close' | 'reopen' | 'comment';

export type AbilityEntries = Record<AbilityName, Ability>;

export function githubAbilities(
  { pull_request: { state, draft, merged } }: CompanyPull,
  { may_act, why, may_merge, why_merge, access }: PullAbilities,
): AbilityEntries {
  const waiting = access?.ready === false ? waitingText(access) : '';
  const allowed = (may: boolean, whyNot: string) => {
    const reason = waiting || (may ? '' : whyNot);
    return { may: may && !waiting, ...(reason && { why: reason }) };
  };
  const act = allowed(may_act, why);
  const open = state === 'open';
  return {
    merge: { shown: open && !draft, ...allowed(may_merge, why_merge) },
    ready: { shown: open && draft, ...act },
    review: { shown: open, ...act },
    update: { shown: open, ...act },
    close: { shown: open, ...act },
    reopen: { shown: !open && !merged, ...act },
    comment: { shown: act.may, may: act.may },
  };
}

function waitingText({ app_lacks, installation_lacks }: GitHubAccess): string {
  const names = permissionList([...app_lacks, ...installation_lacks]);
  return `Waiting for Orvane's new permissions on GitHub${names && `: ${names}`}.`;
}

const PERMISSIONS = new Map([
  ['pull_requests', 'Pull requests'],
  ['contents', 'Contents'],
]);

/** "Pull requests and Contents". */
export const permissionList = (names: string[]) => listed(names.map((name) => PERMISSIONS.get(name) ?? name));
