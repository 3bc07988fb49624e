import { usePrefetchInfiniteQuery, useQuery } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';

import { membersQuery, meQuery } from '@/core/hub/people/queries';
import type { ChannelPlace } from '@/data/chat/channel-places';
import { useChatPlaces } from '@/data/chat/channel-places';
import { messagesQuery } from '@/data/chat/queries';
import { InsetError } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';

import { ConversationView } from './conversation-view';
import { NotFound } from './not-found';

interface ConversationScreenProps {
  id: string;
  /** The message whose replies open at once. */
  thread?: string;
  showMembers: boolean;
}

/** Finds the conversation among those that the person can reach. Made anew for each `id`. */
export function ConversationScreen({ id, thread, showMembers }: ConversationScreenProps) {
  // The messages are asked for before all that tells whose conversation it is.
  usePrefetchInfiniteQuery(messagesQuery(id));
  const me = useQuery(meQuery);
  const { data: members } = useQuery(membersQuery);
  const { places, loaded, error, refetch } = useChatPlaces();

  // A channel that the person leaves drops out of the lists before its screen unmounts.
  const [left, setLeft] = useState<ChannelPlace>();
  const place = places.get(id) ?? left;

  // A notification may lead to one that is newer than the lists.
  const missing = loaded && !place;
  const [lookedAgain, setLookedAgain] = useState(false);
  const lookAgain = useEffectEvent(() => refetch().then(() => setLookedAgain(true)));
  useEffect(() => {
    if (missing) void lookAgain();
  }, [missing]);

  if (place && me.data) {
    return (
      <ConversationView
        place={place}
        members={members}
        viewer={me.data}
        thread={thread}
        showMembers={showMembers}
        leaving={!!left}
        onLeaving={(leaving) => setLeft(leaving ? place : undefined)}
      />
    );
  }
  const failure = error ?? me.error;
  if (missing && lookedAgain && !error) return <NotFound />;
  return (
    <Screen>
      <ScreenHeader />
      <ScrollPage flush onRefresh={() => [refetch(), me.refetch()]}>
        {failure ? <InsetError error={failure} /> : <SkeletonRows />}
      </ScrollPage>
    </Screen>
  );
}
