/*
 * Offers two actions for one mention: open its conversation, or mark it read. The parent opens the
 * menu by passing a mention and closes it by passing null.
 */
import { useMarkChannelRead } from '@/data/chat/changes';
import { mentionWhere } from '@/data/chat/mention-where';
import type { Mention } from '@/data/chat/records';
import { go } from '@/shell/go';
import { toastError } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { useKept } from '@/ui/hooks/use-kept';

export const openMention = ({ channel: { id } }: Mention) => go.to({ pathname: '/chat/[id]', params: { id } });

/** The menu for a mention, which is open while there is one. */
export function MentionMenu({ mention, onClose }: { mention: Mention | null; onClose: () => void }) {
  // Content comes from `shown` and visibility from `open`, so the menu can stay mounted with
  // `open` false.
  const { value: shown, open } = useKept(mention);
  const { mutateAsync } = useMarkChannelRead();
  if (!shown) return null;
  // A failed change goes to `toastError`, the second argument of `then`, so the promise given to
  // the menu does not reject for it.
  const markRead = () =>
    mutateAsync({ channelId: shown.channel.id, messageId: shown.message.id }).then(
      () => showToast('Marked read'),
      toastError,
    );
  return (
    <ActionMenu
      title={mentionWhere(shown.channel)}
      open={open}
      onClose={onClose}
      actions={[
        { id: 'open', label: 'Open the conversation', icon: 'chat', onPress: () => openMention(shown) },
        { id: 'mark-read', label: 'Mark read', icon: 'check', onPress: markRead },
      ]}
    />
  );
}
