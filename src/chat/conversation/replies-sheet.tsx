/*
 * Lays a thread over its conversation: the root message, a rule, the replies and the messages
 * still being sent. `RepliesSheet` reads the replies, `threadRows` merges them all into one array
 * of rows, and `MessageList` draws that with the composer inside it. The `list` ref ties the parts
 * together: `useMarkRead` asks it whether the newest reply is in sight, and sending moves it to
 * the newest row.
 */
import { useQuery } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { ChatComposer } from '@/chat/composer/chat-composer';
import { repliesText } from '@/chat/messages/message-row';
import { useSendingMessages } from '@/chat/messages/sending-messages';
import { repliesQuery } from '@/data/chat/queries';
import type { ChatMessage } from '@/data/chat/records';
import { hideKeyboard } from '@/platform/typing';
import type { ConversationHandle } from '@/ui/components/conversation/conversation-list';
import type { Read } from '@/ui/components/feedback/query-states';
import { QueryState } from '@/ui/components/feedback/query-states';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { Key } from '@/ui/components/keys/key';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import { RowDivider } from '@/ui/components/lists/list-row';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Aside } from '@/ui/components/text/txt';
import { useBackKey } from '@/ui/hooks/use-back-key';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { chatRows } from './chat-rows';
import type { ListedRow, People } from './message-list';
import { MessageList } from './message-list';
import { useMarkRead } from './use-mark-read';

interface RepliesSheetProps extends People {
  root: ChatMessage;
  channelTitle: string;
  onClose: () => void;
}

/**
 * The replies to a message, over its conversation. This is no modal: a modal would hide the app's toasts, and keep
 * other modals from opening.
 */
export function RepliesSheet({ root, channelTitle, onClose, ...people }: RepliesSheetProps) {
  const list = useRef<ConversationHandle>(null);
  const viewerId = people.viewer.user.id;
  // While the screen is out of focus the query is not subscribed to the cache, so changes there do
  // not redraw the thread.
  const { data, error } = useQuery({ ...repliesQuery(root.channel_id, root.id), subscribed: useFocused() });
  const sending = useSendingMessages(root.channel_id, viewerId, root.id);
  // Only replies that the hub has returned count here, not those being sent. With none there is no
  // id, and nothing is marked.
  useMarkRead(list, root.channel_id, data?.at(-1)?.id);

  useBackKey(onClose);
  // With no dependencies this runs once as the thread opens, and the returned `holdTaps` runs as
  // it closes.
  useEffect(() => {
    // With the keyboard open, what is typed would go on into the box underneath.
    hideKeyboard();
    holdTaps();
    // "Done" stands where the key that shows the people will be, and a double tap would press both.
    return holdTaps;
  }, []);

  // Until the replies are there, the subtitle counts them by the root's own `reply_count`.
  return (
    <View testID="thread" role="dialog" accessibilityLabel="Thread" style={StyleSheet.absoluteFill}>
      <Screen>
        <ScreenHeader
          back={false}
          divider
          title="Thread"
          subtitle={`${channelTitle} · ${repliesText(data?.length ?? root.reply_count)}`}
          actions={
            <Key testID="thread-close" label="Done" accessibilityLabel="Close thread" kind="ghost" onPress={onClose} />
          }
        />
        <MessageList
          ref={list}
          testID="thread-list"
          channelId={root.channel_id}
          {...people}
          rows={threadRows(root, { data, error }, sending)}
        >
          <ChatComposer
            testID="thread-composer"
            channelId={root.channel_id}
            threadRootId={root.id}
            members={people.members}
            viewerId={viewerId}
            placeholder="Reply in thread"
            onSend={() => list.current?.toNewest()}
          />
        </MessageList>
      </Screen>
    </View>
  );
}

function threadRows(root: ChatMessage, replies: Read<ChatMessage[]>, sending: ChatMessage[]): ListedRow[] {
  const rows: ListedRow[] = chatRows([root, ...(replies.data ?? []), ...sending]);
  // A day row may come before the root, so its place is looked up by key and not taken to be 0.
  // With the rows day, root, reply, the root is at 1 and the rule goes in at 2. This needs message
  // rows to have the message's id as their key.
  rows.splice(rows.findIndex(({ key }) => key === root.id) + 1, 0, { kind: 'block', key: 'rule', view: <Rule /> });
  // Also true while the replies are loading, when `End` shows skeleton rows. A reply being sent
  // makes it false, so "No replies yet" disappears as soon as somebody writes.
  const isEmpty = !replies.data?.length && sending.length === 0;
  // An error gets its block even when there are replies from an earlier read above it.
  if (replies.error || isEmpty) rows.push({ kind: 'block', key: 'end', view: <End replies={replies} /> });
  return rows;
}

const Rule = () => (
  <View style={styles.rule}>
    <RowDivider inset={0} />
  </View>
);

/**
 * Shows only the states around the replies: loading, failed or none. Its child draws nothing for
 * loaded ones, as they are rows of the list already.
 */
const End = ({ replies }: { replies: Read<ChatMessage[]> }) => (
  <View style={styles.end}>
    <QueryState
      query={replies}
      loading={<SkeletonRows rows={2} />}
      empty={<Aside style={styles.none}>No replies yet. Write the first one.</Aside>}
    >
      {() => null}
    </QueryState>
  </View>
);

const styles = StyleSheet.create({
  rule: { paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
  end: { paddingHorizontal: SPACE.lg, paddingTop: SPACE.sm },
  none: { textAlign: 'center' },
});
