// What a person can do when the assistant advises against its own drafts.
import type { AssistForm } from './forms';
import type { AssistObjection } from '@/data/assists/records';

export const SPLIT_MESSAGE = 'Split it into smaller issues, one draft each.';

export const OBJECTION_TITLES: ReadonlyMap<string, string> = new Map([
  ['exists', 'Already in the codebase'],
  ['duplicate', 'Looks like a duplicate'],
  ['covered', 'Already covered'],
  ['unclear', 'Not clear enough yet'],
  ['too_big', 'Too big for one issue'],
]);

export type AssistAction =
  | { kind: 'create-anyway' | 'split' | 'discard'; label: string }
  | { kind: 'open-issue' | 'comment-instead'; label: string; issueId: string; ref: string; draftKey?: string | null };

export const CREATE: AssistAction = { kind: 'create-anyway', label: 'Create anyway' };
export const DISCARD: AssistAction = { kind: 'discard', label: 'Discard' };

export function objectionActions({ kind, issue_link, draft_key }: AssistObjection, formCount: number): AssistAction[] {
  const actions: AssistAction[] = [];
  if (formCount > 0) actions.push(CREATE);
  if (issue_link) {
    const { id: issueId, ref } = issue_link;
    actions.push({ kind: 'open-issue', label: `Open ${ref}`, issueId, ref });
    if (formCount > 0) {
      actions.push({
        kind: 'comment-instead',
        label: `Add a comment to ${ref} instead`,
        issueId,
        ref,
        draftKey: draft_key,
      });
    }
  }
  if (kind === 'too_big' && formCount <= 1) actions.push({ kind: 'split', label: 'Split it' });
  return [...actions, DISCARD];
}

/** The form whose text becomes the comment. It is the one to which the assistant objects, even when it is left out. */
export function commentForm(forms: readonly AssistForm[], { draftKey }: { draftKey?: string | null }) {
  const current = forms.filter(({ stale }) => !stale);
  return current.find(({ key }) => key === draftKey) ?? current.find(({ picked }) => picked) ?? forms[0];
}

export const commentFrom = ({ title, description }: AssistForm) =>
  description.trim() ? `**${title.trim()}**\n\n${description.trim()}` : title.trim();
