import type { DraftMessage } from '@/common/drafts/draft';
import { DRAFT_KEYS } from '@/common/drafts/drafts';
import { TEXT_ONLY } from '@/common/drafts/send-draft';
import { useThreadQueue } from '@/core/hub/queue/thread-queue';
import { guestSession } from '@/core/session/asks/device-move';
import { waitingMessages } from '@/core/session/send-queue';
import type { Thread } from '@/core/session/thread';
import { Composer } from '@/sessions/composer/composer';
import { routeMessage } from '@/sessions/composer/message-route';
import { NextPromptChips } from '@/sessions/composer/next-prompt-chips';
import { toastError } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';

import { ChiefComposerFoot } from '../chief/chief-notes';
import type { Chief } from '../chief/use-chief';
import type { SendMode } from '../composer-mode';
import type { OpenSheet } from '../sheets/use-open-sheet';
import type { SessionCalls } from '../use-session-calls';

import { QueuedList } from './queued-list';
import { WaitingQuotes } from './waiting-quotes';

export interface SessionComposerProps {
  thread: Thread;
  mode: SendMode;
  chief: Chief;
  calls: SessionCalls;
  open: OpenSheet;
  onStop: (() => void) | undefined;
  /** A message has gone into the conversation. */
  onSent: () => void;
}

/** The composer of a session, and where its messages go. */
export function SessionComposer({ thread, mode, chief, calls, open, onStop, onSent }: SessionComposerProps) {
  const { id, state } = thread;
  const { queue, add } = useThreadQueue(id);
  const guest = guestSession(thread);
  const offline = state === 'offline';
  const openSideChat = () => open({ kind: 'side' });

  async function submit(message: DraftMessage) {
    const { text, attachments } = message;
    const toChief = chief.project && chief.send(text, attachments, offline);
    if (toChief) return toChief;

    const route = routeMessage(text, mode.action, guest);
    switch (route.to) {
      case 'side': {
        openSideChat();
        const asked = calls.askSide.run(route.question);
        // The open sheet covers the screen's notice, so a failure is told in a toast.
        asked.catch(toastError);
        return asked.then(() => TEXT_ONLY);
      }
      case 'queue':
        try {
          add(text, attachments);
        } catch (error) {
          toastError(error);
          throw error;
        }
        return showToast(offline ? 'Queued for when the device is back' : 'Queued for when this turn ends');
      case 'steer':
      case 'send':
        onSent();
        return calls[route.to].run(message);
    }
  }

  return (
    <Composer
      testID="composer"
      draftKey={DRAFT_KEYS.session(id)}
      threadId={id}
      projectId={thread.project_id}
      action={mode.action}
      hint={mode.hint}
      disabled={!mode.canSend || Boolean(thread.moving_to)}
      onSubmit={submit}
      onStop={onStop}
      above={
        <>
          <QueuedList threadId={id} canSteer={mode.action === 'Steer'} />
          <WaitingQuotes threadId={id} />
          <NextPromptChips threadId={id} state={state} busy={waitingMessages(queue).length > 0} />
        </>
      }
      accessories={!guest && <AskSideKey short={mode.hint !== ''} onPress={openSideChat} />}
      below={chief.chat?.chief && <ChiefComposerFoot chief={chief.chat.chief} />}
    />
  );
}

const ASK_SIDE = { testID: 'ask-side', label: 'Ask on the side', icon: 'chat' } as const;

/** On a phone there is no room for both the key's words and a hint. */
const AskSideKey = ({ short, onPress }: { short: boolean; onPress: () => void }) =>
  short ? (
    <IconKey {...ASK_SIDE} size={36} onPress={onPress} />
  ) : (
    <Key {...ASK_SIDE} kind="quiet" size="sm" onPress={onPress} />
  );
