/*
 * Draws the bar of a conversation and carries out what is picked there. `threadMenu` gives one
 * list of items, which is split between keys in the bar and a menu sheet, and both send a press to
 * `pick`. From there an item opens a sheet, acts in place, or goes through `actAndLeave`, which
 * acts and then goes back. The ref `left` is shared by that function and the effect that marks the
 * mail read.
 */
import { useEffect, useRef } from 'react';

import { mailAssistWords } from '@/chat/messages/assist-words';
import { useMailAction } from '@/data/mail/changes';
import type { MailAction, Mailbox, MailThreadRecord } from '@/data/mail/records';
import { useThreadActions } from '@/mail/home/thread-actions';
import { subjectLine } from '@/mail/words/mail-words';
import { go } from '@/shell/go';
import { confirm } from '@/ui/components/feedback/confirm';
import { IconKey } from '@/ui/components/keys/icon-key';
import { goBack } from '@/ui/components/pages/go-back';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { PickerSheet } from '@/ui/components/sheets/picker-sheet';
import { useWhenFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { useSheets } from '@/ui/hooks/use-sheets';

import { MailIssueSheet } from './mail-issue-sheet';
import { MailShareSheet } from './mail-share-sheet';
import type { ThreadMenuItem } from './thread-menu';
import { homeOf, threadMenu } from './thread-menu';

/**
 * The menu holds either "trash" or "delete", so two items pass this test and the others go to the
 * sheet.
 */
const inHeader = ({ id }: ThreadMenuItem) => id === 'archive' || id === 'trash' || id === 'delete';

interface ThreadHeaderProps {
  id: string;
  thread: MailThreadRecord | undefined;
  mailbox: Mailbox | undefined;
}

/** The bar above a conversation with all that can be done with it. It also marks it read. */
export function ThreadHeader({ id, thread, mailbox }: ThreadHeaderProps) {
  // Until the thread is there it counts as one without messages, so nothing is unread and the
  // effect below waits.
  const { subject = '', messages = [] } = thread ?? {};
  const menu = threadMenu(messages, mailbox);
  const [sheet, openSheet] = useSheets<'menu' | 'issue' | 'share' | 'move'>();

  const act = useThreadActions();
  const whenFocused = useWhenFocused();
  // A ref changes at once, so a second press that comes before the next drawing already finds it
  // true and does nothing.
  const left = useRef(false);
  function actAndLeave(action: MailAction, folder?: string) {
    if (left.current) return;
    left.current = true;
    act({ id, action, folder }, homeOf(messages, mailbox));
    whenFocused(goBack);
  }
  // Whoever says no has not left: `left` stays false, and the other actions still work.
  const [deleteForEver] = useOnce(async () => {
    const question = { title: 'Delete for ever?', message: 'This cannot be undone.', action: 'Delete' };
    if (await confirm(question)) actAndLeave('delete');
  });

  const { mutate } = useMailAction();
  const marked = useRef(false);
  // A plain boolean, so that the effect does not run again for each new array of messages.
  const unread = messages.some((message) => message.unread);
  useEffect(() => {
    // After "Mark unread" the hub's answer may come while the screen is still there, and must not mark the mail read
    // again.
    if (!unread || marked.current || left.current) return;
    // Set before the request goes out, so that an effect that runs again while the answer is
    // awaited sends no second one.
    marked.current = true;
    mutate({ id, action: 'read' });
  }, [unread, id, mutate]);

  function pick({ id: item }: ThreadMenuItem) {
    switch (item) {
      case 'issue-ai': {
        // `||` passes over an empty name to the address. Without messages, the sender and the text
        // are both empty.
        const last = messages.at(-1);
        return go.newIssueWithAI(
          mailAssistWords(subject, last?.from.name || last?.from.address || '', last?.text ?? ''),
        );
      }
      case 'issue':
      case 'share':
      case 'move':
        // The item's id is also the name of its sheet, so the two must stay alike.
        return openSheet(item);
      case 'star':
      case 'unstar':
        // A star changes nothing about where the mail lies, so the screen stays open and no home
        // is given.
        return act({ id, action: item });
      case 'delete':
        return deleteForEver();
      default:
        // Archive, trash, spam, inbox and unread end here. "move" must not, as it needs a folder,
        // which its sheet asks for first.
        return actAndLeave(item);
    }
  }

  return (
    <>
      <ScreenHeader
        divider
        actions={
          <>
            {menu.filter(inHeader).map((item) => (
              <IconKey
                key={item.id}
                testID={`mail-${item.id}`}
                icon={item.icon}
                label={item.label}
                kind={item.danger ? 'danger' : 'plain'}
                onPress={() => pick(item)}
              />
            ))}
            <IconKey testID="mail-more" icon="more" label="More actions" onPress={() => openSheet('menu')} />
          </>
        }
      />
      <ActionMenu
        {...sheet('menu')}
        testID="mail-menu"
        title={subjectLine(subject)}
        actions={menu.filter((item) => !inHeader(item)).map((item) => ({ ...item, onPress: () => pick(item) }))}
      />
      <PickerSheet
        {...sheet('move')}
        testID="mail-move"
        title="Move to"
        options={menu
          .flatMap(({ folders = [] }) => folders)
          .map(({ id, role, name }) =>
            role === 'inbox' ? { id, label: 'Inbox', icon: 'inbox' } : { id, label: name, icon: 'folder' },
          )}
        selected={[]}
        onPick={(folder) => actAndLeave('move', folder)}
      />
      <MailIssueSheet {...sheet('issue')} threadId={id} subject={subject} />
      <MailShareSheet {...sheet('share')} threadId={id} subject={subject} />
    </>
  );
}
