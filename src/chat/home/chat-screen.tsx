import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

import { membersQuery } from '@/core/hub/people/queries';
import { useMyId } from '@/core/hub/people/use-my-id';
import { queryKeys } from '@/core/hub/query-keys';
import type { ChannelPlaces } from '@/data/chat/channel-places';
import { totalUnread, useChatPlaces } from '@/data/chat/channel-places';
import { messageSearchQuery } from '@/data/chat/queries';
import { given, go } from '@/shell/go';
import { useIslandSpace } from '@/shell/tabs/island';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { SearchField } from '@/ui/components/fields/search-field';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';
import { CardCell } from '@/ui/components/lists/card-cell';
import { ListHeading } from '@/ui/components/lists/list-heading';
import { RowList } from '@/ui/components/lists/row-list';
import { LargeTitle } from '@/ui/components/pages/large-title';
import { Screen } from '@/ui/components/pages/screen';
import { EMPTY_LINE } from '@/ui/components/text/txt';
import { useHeldBack } from '@/ui/hooks/use-held-back';
import { useListening } from '@/ui/hooks/use-on-screen';

import { CHANNEL_INSET, ChannelRow } from './channel-row';
import type { ChatItem } from './chat-items';
import { conversationItems, foundItems } from './chat-items';
import { ChiefChatRows, useChiefChats } from './chief-chat-rows';
import { HIT_INSET, SearchResultRow } from './search-result-row';
import { useChatSections } from './use-chat-sections';

const open = (id: string, thread?: string) => go.to({ pathname: '/chat/[id]', params: { id, ...given({ thread }) } });
/** Only these ever go stale by themselves. */
const UNREAD_LISTS = { queryKey: queryKeys.channels, type: 'active', stale: true } as const;

const startConversation = () => go.to('/chat/new');

/** Every conversation that the person can reach, and a search of all their messages. `q` is what a link searches for. */
export function ChatScreen({ q = '' }: { q?: string }) {
  const client = useQueryClient();
  const islandSpace = useIslandSpace();
  const subscribed = useListening();
  const [search, setSearch] = useState({ words: q, q });
  if (search.q !== q) setSearch({ words: q, q });
  const { words } = search;

  const viewerId = useMyId() ?? '';
  const { data: members } = useQuery(membersQuery);
  const chatPlaces = useChatPlaces();
  const { places, loaded, error } = chatPlaces;
  const chiefs = useChiefChats();
  const { ofCompany, ofProjects, refetch } = useChatSections(chatPlaces, chiefs.settled, subscribed);
  useEffect(() => {
    if (subscribed) void client.refetchQueries(UNREAD_LISTS, { cancelRefetch: false });
  }, [client, subscribed]);
  const { data: hits, error: searchError } = useQuery({
    ...messageSearchQuery(words),
    enabled: words !== '',
    subscribed,
  });

  const shown = [ofCompany, ofProjects].some((sections) => sections && sections.length > 0);
  const above = useHeldBack({ chiefs: chiefs.chats, failed: error !== null }, false, shown);
  const found = foundItems({ data: hits, error: searchError ?? error }, places);
  const all = conversationItems({ ofCompany, ofProjects, chiefs: chiefs.chats, error, above });

  function draw(item: ChatItem) {
    switch (item.kind) {
      case 'chiefs':
        return <ChiefChatRows chats={item.chats} />;
      case 'section':
        return <ListHeading label={item.title} count={item.count} />;
      case 'channel':
        return (
          <CardCell first={item.first} last={item.last} inset={CHANNEL_INSET}>
            <ChannelRow channel={item.channel} members={members} viewerId={viewerId} onPress={open} />
          </CardCell>
        );
      case 'hit':
        return (
          <CardCell first={item.first} last={item.last} inset={HIT_INSET}>
            <SearchResultRow
              message={item.message}
              place={item.place}
              members={members}
              viewerId={viewerId}
              query={words}
              onPress={() => open(item.message.channel_id, item.message.thread_root_id)}
            />
          </CardCell>
        );
    }
  }

  return (
    <Screen>
      <RowList
        testID="conversations"
        header={
          <>
            <LargeTitle
              title="Chat"
              subtitle={loaded ? unreadLine(places) : EMPTY_LINE}
              actions={
                <IconKey
                  testID="new-conversation"
                  icon="compose"
                  label="New conversation"
                  kind="primary"
                  size={40}
                  onPress={startConversation}
                />
              }
            />
            <SearchBox key={q} initial={q} onSearch={(text) => setSearch({ words: text, q })} />
          </>
        }
        items={words ? found : all}
        draw={draw}
        empty={
          words ? (
            <EmptyState icon="search" title="Nothing found" body={`No message says “${words}”.`} />
          ) : (
            <NoConversations />
          )
        }
        onRefresh={() => [chatPlaces.refetch(), refetch()]}
        bottom={islandSpace}
      />
    </Screen>
  );
}

function unreadLine(places: ChannelPlaces) {
  const unread = totalUnread(places.values());
  if (unread > 0) return `${unread} unread`;
  return places.size > 0 ? 'All read' : undefined;
}

/** Searches when the text is submitted. Emptying the box ends the search at once. */
function SearchBox({ initial, onSearch }: { initial: string; onSearch: (words: string) => void }) {
  const [text, setText] = useState(initial);
  function change(next: string) {
    setText(next);
    if (next === '') onSearch('');
  }
  return (
    <SearchField
      testID="chat-search"
      placeholder="Search messages"
      value={text}
      onChange={change}
      onSubmit={() => onSearch(text.trim())}
    />
  );
}

const NoConversations = () => (
  <EmptyState
    icon="messages"
    title="No conversations yet"
    body="Message someone in your company, or start a channel for a project."
    action={
      <Key
        testID="empty-new-conversation"
        icon="compose"
        label="New conversation"
        kind="primary"
        onPress={startConversation}
      />
    }
  />
);
