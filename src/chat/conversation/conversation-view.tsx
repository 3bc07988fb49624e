import { useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { ChatComposer } from '@/chat/composer/chat-composer';
import { hasStatus } from '@/core/hub/client/api-error';
import type { Member, MeRecord } from '@/core/hub/people/records';
import { directWithAgent } from '@/data/agent-wakes/shown-wakes';
import type { ChannelPlace } from '@/data/chat/channel-places';
import { isPersonal } from '@/data/chat/conversations';
import { messageQuery } from '@/data/chat/queries';
import type { ChatMessage } from '@/data/chat/records';
import { startsThreadIn } from '@/data/chat/reply-threads';
import type { ConversationHandle } from '@/ui/components/conversation/conversation-list';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { InsetError } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Screen } from '@/ui/components/pages/screen';
import { useKept } from '@/ui/hooks/use-kept';
import { useLinkedState } from '@/ui/hooks/use-linked-state';
import { fadeIn, fadeOut } from '@/ui/theme/motion';
import { RADIUS } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { ConversationHeader, ConversationStart } from './conversation-heads';
import { conversationWords } from './conversation-words';
import { MembersSheet } from './members-sheet';
import type { ListedRow } from './message-list';
import { MessageList } from './message-list';
import { NotFound } from './not-found';
import { RepliesSheet } from './replies-sheet';
import { useMarkRead } from './use-mark-read';
import { useMessages } from './use-messages';

interface ConversationViewProps {
  place: ChannelPlace;
  members: Member[] | undefined;
  viewer: MeRecord;
  thread?: string;
  showMembers: boolean;
  /** From the confirmed "Leave" until the screen unmounts. */
  leaving: boolean;
  onLeaving: (leaving: boolean) => void;
}

export function ConversationView({ place, members, viewer, thread, showMembers, ...leave }: ConversationViewProps) {
  const { channel } = place;
  const viewerId = viewer.user.id;
  const list = useRef<ConversationHandle>(null);
  const { messages, rows, error, upToDate, loadOlder, loadingOlder } = useMessages(channel, viewerId, list);
  const [threadId, setThreadId] = useLinkedState(thread);
  const [membersOpen, setMembersOpen] = useLinkedState(showMembers);
  const root = useThreadRoot(channel.id, threadId, messages);

  const [atNewest, setAtNewest] = useState(true);
  useMarkRead(list, channel.id, messages?.at(-1)?.id, atNewest && upToDate && !root);

  const gone = hasStatus(error, 404);
  if (gone && !leave.leaving) return <NotFound />;

  const words = conversationWords(place, members, viewer);
  const people = { viewer, members, agentChat: directWithAgent(channel, members) };
  const start: ListedRow = {
    kind: 'block',
    key: 'start',
    view: <ConversationStart channel={channel} viewerId={viewerId} {...words} />,
  };

  return (
    <>
      <View importantForAccessibility={root ? 'no-hide-descendants' : 'auto'} style={styles.screen}>
        <Screen>
          <ConversationHeader channel={channel} viewerId={viewerId} {...words} onPeople={() => setMembersOpen(true)} />
          <MessageList
            ref={list}
            testID="conversation"
            channelId={channel.id}
            {...people}
            rows={messages && !loadOlder ? [start, ...rows] : rows}
            instead={
              !messages?.length &&
              !rows.length &&
              (messages ? (
                <NoMessages personal={isPersonal(channel)} title={words.title} />
              ) : error ? (
                <View />
              ) : (
                <SkeletonRows />
              ))
            }
            onOlder={loadOlder}
            loadingOlder={loadingOlder || (!messages && !error)}
            onAtNewest={setAtNewest}
            onOpenThread={({ id }) => setThreadId(id)}
            pill={<JumpKey onPress={() => list.current?.toNewest(true)} />}
          >
            <InsetError error={!gone && error} />
            <ChatComposer
              testID="chat-composer"
              channelId={channel.id}
              members={members}
              viewerId={viewerId}
              placeholder={`Message ${words.name}`}
              onSend={() => list.current?.toNewest()}
            />
          </MessageList>
        </Screen>
      </View>
      {root && (
        <RepliesSheet
          key={root.id}
          root={root}
          {...people}
          channelTitle={words.name}
          onClose={() => setThreadId(undefined)}
        />
      )}
      <MembersSheet
        open={membersOpen}
        onClose={() => setMembersOpen(false)}
        channel={channel}
        members={members}
        viewerId={viewerId}
        title={words.title}
        {...leave}
      />
    </>
  );
}

/**
 * The message whose replies are open. One that is older than the loaded pages is fetched by itself, and stays meanwhile when
 * the conversation has just let go of it.
 */
function useThreadRoot(channelId: string, threadId: string | undefined, messages: ChatMessage[] | undefined) {
  const loaded = messages?.find(({ id }) => id === threadId);
  const { data: fetched } = useQuery({
    ...messageQuery(channelId, threadId ?? ''),
    enabled: !!threadId && !!messages && !loaded,
  });
  const { value: root } = useKept(loaded ?? (fetched && startsThreadIn(fetched, channelId) ? fetched : undefined));
  return root?.id === threadId ? root : undefined;
}

const NoMessages = ({ personal, title }: { personal: boolean; title: string }) => (
  <View style={styles.empty}>
    <EmptyState
      testID="conversation-empty"
      icon="messages"
      title="No messages yet"
      body={personal ? `Say hello to ${title}.` : `Write the first message in #${title}.`}
    />
  </View>
);

function JumpKey({ onPress }: { onPress: () => void }) {
  const { c, p } = useTheme();
  return (
    <Animated.View
      entering={fadeIn()}
      exiting={fadeOut()}
      style={[styles.jump, { backgroundColor: c['flyout-solid'], boxShadow: `0 4px 12px ${p.sh1}` }]}
    >
      <IconKey
        testID="jump-newest"
        icon="chevronDown"
        label="Go to the newest message"
        kind="glass"
        size={40}
        onPress={onPress}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  empty: { flex: 1, justifyContent: 'center' },
  jump: { alignSelf: 'flex-end', borderRadius: RADIUS.pill },
});
