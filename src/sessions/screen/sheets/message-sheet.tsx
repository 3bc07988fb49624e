/*
 * Offers the actions for one message, and turns into the rewind page within the same sheet. The
 * row that is drawn comes from a kept copy of the message, so there is still something to draw
 * once the message itself is undefined. Which page shows is worked out from the number of the
 * opening, and asking waits for the sheet to be dismissed before it goes on.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import type { MessageRow } from '@/sessions/rows/conversation-row';
import { rewindTarget } from '@/sessions/rows/conversation-row';
import { copyText } from '@/ui/components/feedback/copy-text';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import { ListRow } from '@/ui/components/lists/list-row';
import { Sheet, SheetRows } from '@/ui/components/sheets/sheet';
import { useAfterDismiss } from '@/ui/hooks/use-after-dismiss';
import { useKept } from '@/ui/hooks/use-kept';
import { plainText } from '@/ui/richtext/plain-text';

import { RewindPanel } from './rewind-panel';

/**
 * Counted after each run of white space has become one space, so line breaks and indents don't use
 * it up.
 */
const SUBTITLE_LENGTH = 120;
const AUTO_ASK_MS = 1500;

interface MessageSheetProps {
  threadId: string;
  /** The sheet is open while there is a message. */
  message: MessageRow | undefined;
  /**
   * Handed on to the rewind page, which holds its rewind keys back meanwhile.
   */
  working: boolean;
  onClose: () => void;
  /**
   * Without it the entry for asking is left out, and the same holds for forking below.
   */
  onAsk?: (text: string) => void;
  onFork?: (seq: number) => void;
  /** For test builds: opens "Ask about this" without a press. */
  autoAsk?: boolean;
}

/** What can be done with one message. */
export function MessageSheet({ threadId, message, working, onClose, onAsk, onFork, autoAsk }: MessageSheetProps) {
  // The opening's number tells this opening from an earlier one, also when the same message is
  // opened twice.
  const { value: row, open, opening } = useKept(message);
  const { closeThen, onDismissed } = useAfterDismiss(onClose);
  // Each opening begins with the menu.
  const [rewindOpening, setRewindOpening] = useState<number>();
  // Works only together with onDismissed on the sheet below: the sheet closes first, and the
  // question is asked after that.
  const ask = () => closeThen(() => row && onAsk?.(row.text));

  // The timer calls the newest ask through this. As ask is made anew by each render, having it
  // among the effect's dependencies would start the wait over each time.
  const askByItself = useEffectEvent(ask);
  // Closing the sheet or changing the message within the wait clears the timer, so no question is
  // asked about a message that has left.
  useEffect(() => {
    if (!autoAsk || !message) return;
    const timer = setTimeout(askByItself, AUTO_ASK_MS);
    return () => clearTimeout(timer);
  }, [autoAsk, message]);

  // Has to stay below the hooks, which must run in the same order in each render.
  if (!row) return null;
  const own = row.kind === 'you';
  const words = own ? row.text : plainText(row.text);
  const target = rewindTarget(row);
  // Opened for rewinding in opening 3, the sheet shows the menu again in opening 4, because 3 is
  // not 4. So nothing has to be reset on closing.
  const rewinding = target !== undefined && rewindOpening === opening;

  // Both pages lie in the same place, so taps are held first: a second tap meant for the old page
  // could otherwise land on a key of the new one.
  function turnTo(page: 'menu' | 'rewind') {
    holdTaps();
    setRewindOpening(page === 'rewind' ? opening : undefined);
  }

  return (
    <Sheet
      testID="message-sheet"
      open={open}
      onClose={onClose}
      onDismissed={onDismissed}
      title={rewinding ? 'Rewind to here' : own ? 'Your message' : "The agent's reply"}
      subtitle={rewinding ? undefined : words.replace(/\s+/g, ' ').slice(0, SUBTITLE_LENGTH)}
    >
      {rewinding ? (
        <RewindPanel
          threadId={threadId}
          seq={target}
          files={own ? row.attachments : []}
          working={working}
          onDone={onClose}
          onCancel={() => turnTo('menu')}
        />
      ) : (
        <SheetRows>
          <ListRow
            testID="message-copy"
            icon="copy"
            title="Copy"
            onPress={() => {
              // Copies the text as it is stored, not the plain words of the subtitle, and closes
              // without waiting for the copy.
              void copyText(row.text);
              onClose();
            }}
          />
          {target !== undefined && (
            <ListRow
              testID="message-rewind"
              icon="reopen"
              title="Rewind to here"
              subtitle="Undo this message and what came after"
              chevron
              onPress={() => turnTo('rewind')}
            />
          )}
          {own && onFork && Number.isFinite(row.seq) && (
            <ListRow
              testID="message-fork"
              icon="branch"
              title="Fork from here"
              subtitle="A new session that goes on from this message"
              onPress={() => onFork(row.seq)}
            />
          )}
          {onAsk && (
            <ListRow
              testID="message-ask"
              icon="chat"
              title="Ask about this"
              subtitle="On the side, without interrupting the agent"
              onPress={ask}
            />
          )}
        </SheetRows>
      )}
    </Sheet>
  );
}
