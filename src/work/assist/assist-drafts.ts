import { draftOf } from '@/common/drafts/drafts';

import { withFileTokens } from './message-text';

export const ASSIST_DRAFTS = { start: 'assist:new', reply: (id: string) => `assist:${id}` };

/** The text with a token for each of the draft's uploaded files. */
export function withDraftFiles(text: string, draftKey: string) {
  const names = draftOf(draftKey).attachments.flatMap(({ id, name }) => (id ? [name] : []));
  return withFileTokens(text, names);
}
