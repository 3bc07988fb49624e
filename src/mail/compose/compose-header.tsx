import { useStore } from 'zustand';

import { sendWithOrigin } from '@/core/hub/changes/own-mutation';
import { whenArrived } from '@/core/hub/changes/posts';
import { UNDO_SECONDS, useDeleteDraft, useSendDraft, useUndoSend } from '@/data/mail/changes';
import type { Mailbox, MailDraft, MailKind } from '@/data/mail/records';
import { openDraft } from '@/mail/home/use-start-draft';
import { subjectLine } from '@/mail/words/mail-words';
import { confirm } from '@/ui/components/feedback/confirm';
import { toastError } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { IconKey } from '@/ui/components/keys/icon-key';
import { goBack } from '@/ui/components/pages/go-back';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { useWhenFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { FormKey } from '@/work/form-key';

import { canSendDraft, changeOf, hasOwnWords } from './draft-fields';
import type { DraftSaver, DraftState } from './draft-saver';

export const TITLES: Record<MailKind, string> = {
  new: 'New message',
  reply: 'Reply',
  reply_all: 'Reply all',
  forward: 'Forward',
};

function savedLine({ fields, saved }: DraftState) {
  if (changeOf(fields).problem) return undefined;
  return saved ? 'Saved in drafts' : 'Saving…';
}

interface ComposeHeaderProps {
  draft: MailDraft;
  /** The mailboxes that can send. */
  senders: Mailbox[];
  saver: DraftSaver;
}

export function ComposeHeader({ draft: { id, kind }, senders, saver }: ComposeHeaderProps) {
  const subtitle = useStore(saver.store, savedLine);
  const ending = useStore(saver.store, (state) => state.ending);
  const canSend = (mailbox: string) => senders.some(({ id: sender }) => sender === mailbox);
  const ready = useStore(saver.store, ({ fields }) => canSendDraft(fields, canSend(fields.mailbox)));
  const { mutateAsync: sendDraft } = useSendDraft();
  const { mutateAsync: undoSend } = useUndoSend();
  const { mutateAsync: deleteDraft } = useDeleteDraft();

  // The toasts are shown even after the person has left. Going back is not done then: it would close another screen.
  const whenFocused = useWhenFocused();
  const thenBack = { onSuccess: () => whenFocused(goBack) };
  const undo = () => undoSend(id).then(() => openDraft(id), toastError);
  const sendNow = () =>
    saver
      .send(async (save) => {
        const { subject } = saver.store.getState().fields;
        const line = subjectLine(subject);
        await sendWithOrigin({ key: `sent:${id}`, sent: { text: line } }, () =>
          sendDraft({ id, subject: line, delay: UNDO_SECONDS, save }, thenBack),
        );
        showToast('Sending…', 'info', { label: 'Undo', onPress: undo });
      })
      .catch((error: unknown) => {
        toastError(error);
        whenArrived(error, () => {
          showToast('What you sent had arrived after all');
          // What was typed since has not gone with it.
          if (saver.store.getState().saved) whenFocused(goBack);
        });
      });
  const [throwAway] = useOnce(async () => {
    const question = { title: 'Throw away the draft?', message: 'This cannot be undone.', action: 'Throw away' };
    if (hasOwnWords(saver.store.getState().fields, kind) && !(await confirm(question))) return;
    await saver.discard(() => deleteDraft(id, thenBack)).catch(toastError);
  });

  return (
    <ScreenHeader
      divider
      title={TITLES[kind]}
      subtitle={subtitle}
      keys={
        <>
          <IconKey
            testID="mail-discard"
            icon="trash"
            label="Throw away the draft"
            disabled={!!ending}
            onPress={throwAway}
          />
          <FormKey
            testID="mail-send"
            label="Send"
            icon="send"
            disabled={!ready || ending === 'discard'}
            busy={ending === 'send'}
            onPress={sendNow}
          />
        </>
      }
    />
  );
}
