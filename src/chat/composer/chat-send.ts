// What a draft comes to when it is sent, and which files a message may carry.
import type { Draft, DraftFile } from '@/common/drafts/draft';
import { draftFiles } from '@/common/drafts/drafts';
import { CHAT_FILE_MAX_BYTES, CHAT_FILES_MAX, surplusOf } from '@/data/chat/limits';
import type { NewChatMessage } from '@/data/chat/records';
import { sentRefs } from '@/data/chat/references';
import { formatSize } from '@/lib/size-words';

import { mentionIds } from './mentions';

interface Writing extends Draft {
  threadRootId?: string;
}

const unlessEmpty = <Entry>(list: Entry[]) => (list.length > 0 ? list : undefined);

/** `body` is null while there is nothing to send, or a file or too many letters stand in the way. */
export function chatSend({ members = [], cards = [], share, threadRootId, ...draft }: Writing) {
  const text = draft.text.trim();
  const { ids, uploading, failed } = draftFiles(draft);
  const refs = sentRefs(text, cards);
  const ownSessions = refs.filter(
    ({ kind, id }) => kind === 'session' && cards.some((card) => card.kind === kind && card.id === id && card.own),
  ).length;
  const message: NewChatMessage = {
    body: text,
    thread_root_id: threadRootId,
    mention_ids: unlessEmpty(mentionIds(text, members)),
    attachment_ids: unlessEmpty(ids),
    refs: unlessEmpty(refs),
    share_sessions: (ownSessions > 0 && share) || undefined,
  };
  const surplus = surplusOf(text);
  const ready = (text !== '' || ids.length > 0) && !uploading && !failed && !surplus;
  return { body: ready ? message : null, uploading, failed, surplus, ownSessions };
}

const TOO_BIG = `Too big: a file can be at most ${formatSize(CHAT_FILE_MAX_BYTES)}.`;
const TOO_MANY = `A message can carry ${CHAT_FILES_MAX} files.`;

export const vetChatFiles = (picked: DraftFile[], present: readonly DraftFile[]): DraftFile[] =>
  picked.map((file, at) => {
    if ((file.size ?? 0) > CHAT_FILE_MAX_BYTES) return { ...file, error: TOO_BIG };
    return present.length + at < CHAT_FILES_MAX ? file : { ...file, error: TOO_MANY };
  });

/** A file that this phone refuses, so that a second try would not help. */
export const refusedHere = ({ error }: DraftFile) => error === TOO_BIG || error === TOO_MANY;
