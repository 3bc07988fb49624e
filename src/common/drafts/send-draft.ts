// The one way in which a box sends its draft. A person goes on typing while a send is on its way, and may leave the
// screen, so all of this works without the box.
import { sendWithOrigin } from '@/core/hub/changes/own-mutation';
import { inDoubtFrom } from '@/core/hub/changes/posts';
import { tellIfUnheard } from '@/core/hub/changes/unheard-failures';
import { showToast } from '@/ui/components/feedback/toasts';

import type { Draft, DraftMessage } from './draft';
import { EMPTY_DRAFT, joinDrafts } from './draft';
import type { Drawer } from './draft-store';
import { ownDrawer, useDrawer, whileSending } from './draft-store';
import { draftFiles, draftOf, keepDraft, setDraft } from './drafts';
import { goesOnFrom, takeOut } from './take-out';

/** What a send gives when only the words went: the files stay in the draft. */
export const TEXT_ONLY = Symbol('text only');

export const useSending = (key: string) => useDrawer(({ sending }) => sending.includes(key));

/** There are words, and no file is still uploading or has failed. */
export function canSendDraft(draft: Draft): boolean {
  const { uploading, failed } = draftFiles(draft);
  return draft.text.trim() !== '' && !uploading && !failed;
}

const messageOf = (draft: Draft): DraftMessage => ({ text: draft.text.trim(), attachments: draftFiles(draft).ids });

/**
 * Sends the draft as it is now, and after a success takes out only what went. "busy": one is on its way already, and
 * nothing was done. `send` tells its own failure (a mutation keeps it in `error`).
 *
 *   const outcome = await sendDraft(key, ({ text, attachments }) => post.mutateAsync({ text, attachments }));
 */
export async function sendDraft(
  key: string,
  send: (message: DraftMessage) => unknown,
): Promise<'sent' | 'failed' | 'busy'> {
  // Another account may be shown by the time the send ends.
  const drawer = ownDrawer();
  if (drawer.content.getState().sending.includes(key)) return 'busy';
  const message = messageOf(draftOf(key));
  const typing = watchTyping(key, message.text, drawer);
  return whileSending(key, drawer, async () => {
    try {
      if (await hasGrown(key, message.text)) return 'failed';
      const result = await sendWithOrigin({ key, sent: message }, () => send(message));
      const sent = result === TEXT_ONLY ? { ...message, attachments: [] } : message;
      takeOut({ key, sent }, drawer, typing.wentOn());
      return 'sent';
    } catch {
      return 'failed';
    } finally {
      typing.stop();
    }
  });
}

/**
 * After a doubtful send the person has added words. If it turns out to have arrived, the box keeps only the added words, and
 * the person sees these before they go. While nobody can tell, nothing goes: the first part might go twice.
 */
async function hasGrown(key: string, text: string) {
  const unsure = inDoubtFrom(key);
  const { text: before = '' } = (unsure?.record.origin?.sent ?? {}) as Partial<DraftMessage>;
  if (!unsure || text === before || !goesOnFrom(before, text)) return false;
  try {
    if ((await unsure.ask()) === undefined) return false;
    showToast('The first part had arrived. This is what you added.');
  } catch (error) {
    tellIfUnheard('Not sent', error);
  }
  return true;
}

/** For each draft that has left its box, whether it has arrived. */
const outcomes = new WeakMap<Draft, Promise<boolean>>();

/**
 * For a box that need not wait for the hub: it is empty at once. Its messages go one after another, as nobody should
 * read the second before the first. A message that fails comes back with all those behind it, in front of what was
 * written since.
 */
export async function sendAhead(key: string, send: () => Promise<unknown>) {
  const drawer = ownDrawer();
  const draft = draftOf(key);
  // While the hub is asked about an earlier send the words are still in the box. If they have changed since the press,
  // the person presses again.
  if (inDoubtFrom(key) && ((await hasGrown(key, draft.text.trim())) || draftOf(key, drawer) !== draft)) return;
  const { leaving = [], ...sent } = draft;
  keepDraft(key, { ...EMPTY_DRAFT, leaving: [...leaving, sent] }, drawer);
  // A busy app hears of the next letter together with the press, and still behind the words that have just left.
  void Promise.resolve().then(() => {
    const { text } = draftOf(key, drawer);
    if (text.startsWith(draft.text)) setDraft(key, { text: text.slice(draft.text.length) }, drawer);
  });
  let tell = (_arrived: boolean) => {};
  outcomes.set(sent, new Promise((resolve) => (tell = resolve)));
  const end = (arrived: boolean) => {
    const since = draftOf(key, drawer);
    const ahead = since.leaving ?? [];
    const at = ahead.indexOf(sent);
    const back = ahead.slice(at);
    if (arrived) keepDraft(key, { ...since, leaving: ahead.filter((one) => one !== sent) }, drawer);
    else if (at >= 0) keepDraft(key, [...back, { ...since, leaving: ahead.slice(0, at) }].reduce(joinDrafts), drawer);
    tell(arrived);
  };

  const before = leaving.at(-1);
  if (before) {
    const goesOn = await outcomes.get(before);
    // Under another account the message would go out in another person's name.
    if (!goesOn || ownDrawer().content !== drawer.content) return end(false);
  }
  try {
    await sendWithOrigin({ key, sent: messageOf(sent) }, send);
    end(true);
  } catch (error) {
    end(false);
    throw error;
  }
}

/** Many begin the next message while the last one is still in the box. Then they only type on. */
function watchTyping(key: string, sent: string, drawer: Drawer) {
  let typedOn = true;
  const stop = drawer.content.subscribe(() => {
    typedOn &&= draftOf(key, drawer).text.trimStart().startsWith(sent);
  });
  return { stop, wentOn: () => typedOn || undefined };
}
