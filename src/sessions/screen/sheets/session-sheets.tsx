/*
 * Mounts the sheets of a session side by side and opens the one that the shared sheet value names.
 * Each gets its content only while the value is of its kind, and closes by naming that kind.
 * Forking and asking on the side live here because they lead from one sheet to another sheet or
 * session.
 */
import { DRAFT_KEYS, draftOf, fillDraft } from '@/common/drafts/drafts';
import { guestSession } from '@/core/session/asks/device-move';
import { isBusy } from '@/core/session/session-state';
import { ShareToChatSheet } from '@/sessions/menu/share-to-chat-sheet';
import { runWith } from '@/sessions/rows/conversation-row';
import { ToolSheet } from '@/sessions/rows/tools/tool-sheet';
import { go } from '@/shell/go';
import { showToast } from '@/ui/components/feedback/toasts';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';

import { useConversation } from '../log/use-conversation';

import { MessageSheet } from './message-sheet';
import { nowAbout } from './message-words';
import type { SessionMenuProps } from './session-menu';
import { SessionMenu } from './session-menu';
import { SideChatSheet } from './side-chat-sheet';
import type { ShownSheet } from './use-open-sheet';

interface SessionSheetsProps extends Omit<SessionMenuProps, 'page' | 'onFork'> {
  sheet: ShownSheet | undefined;
  autoAsk: boolean;
}

/** Everything that can lie over a session's screen. */
export function SessionSheets({ sheet, autoAsk, ...menu }: SessionSheetsProps) {
  const { thread, open, close, calls } = menu;
  const { id } = thread;
  // For a guest session the message sheet gets neither asking nor forking, and so leaves out both
  // entries.
  const guest = guestSession(thread);
  const stillFocused = useStillFocused();
  // Picks the run that the chosen call belongs to from the live rows, so an open tool sheet
  // follows the conversation. With another sheet open it picks undefined.
  const { data: tools } = useConversation(id, ({ rows }) =>
    sheet?.kind === 'tools' ? runWith(rows, sheet.call) : undefined,
  );

  // Shared by the message sheet and the menu. The message sheet closes before the request, and a
  // failed fork shows no toast and goes nowhere.
  const [fork] = useOnce(async (seq: number) => {
    close('message');
    const forked = await calls.fork.run({ seq });
    showToast('Forked', 'success');
    // Someone who has left the screen during the wait is not pulled into the new session.
    if (stillFocused()) go.session(forked.id);
  });

  // The draft is filled before the sheet opens, because the side chat looks at it when shown to
  // decide whether to focus its box. Words already written stay, behind the new opening.
  function ask(about: string) {
    const question = DRAFT_KEYS.sideQuestion(id);
    fillDraft(question, nowAbout(about, draftOf(question).text));
    open({ kind: 'side' });
  }

  return (
    <>
      <ToolSheet tools={tools} workDir={thread.work_dir} onClose={() => close('tools')} />
      <MessageSheet
        threadId={id}
        message={sheet?.kind === 'message' ? sheet.row : undefined}
        working={isBusy(thread.state)}
        autoAsk={autoAsk}
        onClose={() => close('message')}
        onAsk={guest ? undefined : ask}
        onFork={guest ? undefined : fork}
      />
      <ShareToChatSheet
        threadId={id}
        title={thread.title}
        open={sheet?.kind === 'toChat'}
        onClose={() => close('toChat')}
      />
      <SideChatSheet threadId={id} open={sheet?.kind === 'side'} onClose={() => close('side')} />
      <SessionMenu {...menu} page={sheet?.kind === 'page' ? sheet.page : undefined} onFork={fork} />
    </>
  );
}
