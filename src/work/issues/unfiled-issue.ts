// The words of an issue whose form was closed before the hub refused it. The next form starts with them.
import { clearDraft, draftOf, fillDraft } from '@/common/drafts/drafts';
import type { NewIssue } from '@/data/issues/records';

const KEY = 'new-issue';

/** A title has one line. */
export const keepUnfiled = ({ title, description = '' }: NewIssue) => fillDraft(KEY, `${title}\n${description}`);

export const forgetUnfiled = () => clearDraft(KEY);

export function unfiledWords() {
  const [title = '', ...description] = draftOf(KEY).text.split('\n');
  return { title, description: description.join('\n') };
}
