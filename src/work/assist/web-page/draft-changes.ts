/*
 * Compares the forms before and after a proposal by position and lists, for each form, the fields
 * whose JSON differs.
 */
import type { AssistForm, DraftField } from '../forms';
import { DRAFT_FIELDS } from '../forms';

/** What a proposal has changed of each form. */
export const draftChanges = (previous: readonly AssistForm[], next: readonly AssistForm[]) =>
  next.map((form, at): { fields: DraftField[]; added: boolean } => {
    const old = previous[at];
    // On the first proposal `previous` is empty, so its forms do not count as added.
    if (!old || form.stale) return { fields: [], added: !old && previous.length > 0 };
    return {
      fields: DRAFT_FIELDS.filter((field) => JSON.stringify(old[field]) !== JSON.stringify(form[field])),
      added: false,
    };
  });
