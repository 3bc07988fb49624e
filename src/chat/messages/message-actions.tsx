import { useState } from 'react';

import { personName } from '@/core/hub/people/names';
import type { Member, MeRecord } from '@/core/hub/people/records';
import { formatDateTime } from '@/core/hub/time-words';
import { useDeleteMessage } from '@/data/chat/changes';
import type { ChatMessage } from '@/data/chat/records';
import { confirm } from '@/ui/components/feedback/confirm';
import { toastError } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { useKept } from '@/ui/hooks/use-kept';

import { EditSheet } from './edit-sheet';
import { messageMenu } from './message-menu';
import { QuickReactions } from './quick-reactions';
import { useReactTo } from './react-to';

interface MessageActionsProps {
  /** The sheet is open while there is one. */
  message: ChatMessage | undefined;
  channelId: string;
  viewer: MeRecord;
  members: Member[] | undefined;
  onClose: () => void;
  onReply?: (message: ChatMessage) => void;
}

export function MessageActions({ message: held, channelId, viewer, members, onClose, onReply }: MessageActionsProps) {
  const { value: message, open } = useKept(held);
  const [editing, setEditing] = useState<ChatMessage>();
  const edited = useKept(editing).value;
  const react = useReactTo(channelId, viewer.user.id);
  const { mutateAsync: deleteMessage } = useDeleteMessage(channelId);
  if (!message) return null;

  async function remove({ id }: ChatMessage) {
    const sure = await confirm({
      title: 'Delete message',
      message: 'Delete this message? This cannot be undone.',
      action: 'Delete',
    });
    if (sure) await deleteMessage(id).then(() => showToast('Deleted'), toastError);
  }

  return (
    <>
      <ActionMenu
        testID="message-menu"
        open={open}
        onClose={onClose}
        title={personName(members, message.author_id) ?? 'Message'}
        subtitle={formatDateTime(message.created_at)}
        actions={messageMenu(message, viewer, { reply: onReply, edit: setEditing, remove })}
      >
        {!message.deleted && (
          <QuickReactions
            message={message}
            viewerId={viewer.user.id}
            onPick={(emoji, on) => {
              void react(message, emoji, on);
              onClose();
            }}
          />
        )}
      </ActionMenu>
      {edited && <EditSheet message={edited} open={editing !== undefined} onClose={() => setEditing(undefined)} />}
    </>
  );
}
