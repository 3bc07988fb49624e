// How a pull request on GitHub is merged.
import type { CompanyPull, MergeBody, MergeMethod, PullAbilities } from './records';

export const MERGE_METHODS: MergeMethod[] = ['merge', 'squash', 'rebase'];

export const MERGE_METHOD_LABELS: Record<MergeMethod, string> = {
  merge: 'Merge commit',
  squash: 'Squash',
  rebase: 'Rebase',
};

export const MERGE_METHOD_HINTS: Record<MergeMethod, string> = {
  merge: 'Every commit, joined by a merge commit.',
  squash: 'One commit with all the changes.',
  rebase: "Every commit, replayed on the base. No commit of its own, so only Orvane's record says who merged.",
};

/** The key that merges. */
export const MERGE_BUTTONS: Record<MergeMethod, string> = {
  merge: 'Merge',
  squash: 'Squash and merge',
  rebase: 'Rebase and merge',
};

export const isMergeMethod = (text: string | undefined): text is MergeMethod =>
  (MERGE_METHODS as (string | undefined)[]).includes(text);

/** The methods that the repository allows. If the hub names none that the app knows, all are offered. */
export function allowedMethods({ methods }: Pick<PullAbilities, 'methods'>): MergeMethod[] {
  const known = methods.filter(isMergeMethod);
  return known.length > 0 ? known : MERGE_METHODS;
}

export interface MergeDraft {
  title: string;
  message: string;
}

/** What the commit says unless the person writes something else. A rebase makes no commit. */
export function mergeDraft(abilities: PullAbilities, method: MergeMethod): MergeDraft {
  const drafts: Record<MergeMethod, MergeDraft> = {
    merge: { title: abilities.merge_title, message: abilities.merge_message },
    squash: { title: abilities.squash_title, message: abilities.squash_message },
    rebase: { title: '', message: '' },
  };
  return drafts[method];
}

export const mergeRequest = (
  { head_sha }: CompanyPull,
  { can_delete_branch }: PullAbilities,
  method: MergeMethod,
  { title, message }: MergeDraft,
  deleteBranch: boolean,
): MergeBody => ({
  action: 'merge',
  method,
  ...(method !== 'rebase' && { title, message }),
  delete_branch: can_delete_branch && deleteBranch,
  ...(head_sha && { sha: head_sha }),
});
