import type { MeRecord } from '@/core/hub/people/records';
import { canDeleteMessage, canEditMessage } from '@/data/chat/message-rights';
import type { ChatMessage } from '@/data/chat/records';
import { go } from '@/shell/go';
import { copyText } from '@/ui/components/feedback/copy-text';
import type { MenuAction } from '@/ui/components/sheets/action-menu';
import { plainText } from '@/ui/richtext/plain-text';

import { chatAssistWords } from './assist-words';

interface MenuHandlers {
  /** Missing within a thread: a reply has no replies. */
  reply?: (message: ChatMessage) => void;
  edit: (message: ChatMessage) => void;
  remove: (message: ChatMessage) => void;
}

export function messageMenu(
  message: ChatMessage,
  viewer: Pick<MeRecord, 'user' | 'role'>,
  { reply, edit, remove }: MenuHandlers,
): MenuAction[] {
  const noWords = message.deleted || message.body === '';
  return [
    { id: 'copy', label: 'Copy', icon: 'copy', hidden: noWords, onPress: () => copyText(plainText(message.body)) },
    { id: 'reply', label: 'Reply in thread', icon: 'reply', hidden: !reply, onPress: () => reply?.(message) },
    {
      id: 'issue-ai',
      label: 'Make an issue with AI',
      icon: 'sparkle',
      hidden: noWords,
      onPress: () => go.newIssueWithAI(chatAssistWords(plainText(message.body))),
    },
    { id: 'edit', label: 'Edit', icon: 'edit', hidden: !canEditMessage(message, viewer), onPress: () => edit(message) },
    {
      id: 'delete',
      label: 'Delete',
      icon: 'trash',
      danger: true,
      hidden: !canDeleteMessage(message, viewer),
      onPress: () => remove(message),
    },
  ];
}
