// What has arrived leaves its box or form. What the person has added since stays.
import type { Origin } from '@/core/hub/changes/own-mutation';
import { onFoundLater } from '@/core/hub/changes/posts';

import type { Draft, DraftMessage } from './draft';
import { isDraft } from './draft';
import { keepWords, ownDrawer, wordsAt } from './draft-store';
import { setDraft } from './drafts';
import type { FormWords } from './form-words';

/** "No way" goes on from "No". "Nothing" is written anew. */
export const goesOnFrom = (sent: string, text: string) =>
  text.startsWith(sent) && !/^[\p{L}\p{N}]/u.test(text.slice(sent.length));

/** If the person has rewritten the text, all of it stays. */
const added = (sent: string, text: string, wentOn = goesOnFrom(sent, text.trimStart())) =>
  wentOn ? text.trimStart().slice(sent.length).trimStart() : text;

/** `wentOn`: the box was watched since the send, and the person has only typed on. */
export function takeOut({ key, sent }: Origin, drawer = ownDrawer(), wentOn?: true) {
  const now = wordsAt(key, drawer);
  if (!now) return;
  if (isDraft(now)) {
    const { text, attachments } = sent as DraftMessage;
    const isLeft = ({ id }: Draft['attachments'][number]) => id === undefined || !attachments.includes(id);
    setDraft(key, { text: added(text, now.text, wentOn), attachments: now.attachments.filter(isLeft) }, drawer);
  } else {
    const { words: before } = sent as FormWords;
    const form = now as FormWords;
    // The edit of a text is the whole text.
    const left = Object.entries(form.words)
      .filter(([field, text]) => text !== before[field])
      .map(([field, text]) => [field, form.seen ? text : added(before[field] ?? '', text)]);
    keepWords(key, left.length > 0 ? { ...form, words: Object.fromEntries(left) } : undefined, drawer);
  }
}

onFoundLater(takeOut);
