import { useMemo, useState } from 'react';

import type { ChannelPlace, ChatPlaces } from '@/data/chat/channel-places';
import { chatSections } from '@/data/chat/chat-sections';
import { useLastTimes } from '@/data/chat/last-times';
import type { Channel } from '@/data/chat/records';
import { useHeldBack } from '@/ui/hooks/use-held-back';
import { useSettled } from '@/ui/hooks/use-settled';

const isOfCompany = ({ project_id }: Channel) => !project_id;

/**
 * The conversations in their sections. Those of the company stand first, and wait for no project's. Each part is missing
 * while it is read. `above`: what stands above them all has answered.
 */
export function useChatSections({ company, places, loaded, error }: ChatPlaces, above: boolean, subscribed: boolean) {
  // `useMemo` keeps the lists' identity: each new list is searched for conversations that have changed.
  const first = useMemo(() => company?.filter(isOfCompany).map((channel) => ({ channel })), [company]);
  const failed = error !== null;
  const listed = loaded || failed;
  const others = useMemo(
    () => (listed ? [...places.values()].filter(({ channel }) => !isOfCompany(channel)) : undefined),
    [listed, places],
  );
  const ofCompany = useInOrder(first, above, subscribed);
  const ofProjects = useInOrder(others, failed || ofCompany.sections !== undefined, subscribed);
  return {
    ofCompany: ofCompany.sections,
    ofProjects: ofProjects.sections,
    refetch: () => Promise.all([ofCompany.refetch(), ofProjects.refetch()]),
  };
}

function useInOrder(places: ChannelPlace[] | undefined, above: boolean, subscribed: boolean) {
  const channels = useMemo(() => places?.map(({ channel }) => channel) ?? [], [places]);
  const latest = useLastTimes(channels, subscribed);
  const listed = places !== undefined;
  const settled = useSettled(listed && above && (latest.read || channels.length === 0), listed);

  const [openedAt] = useState(Date.now);
  const order = useHeldBack(latest.times, latest.read, settled);
  /** The order of the list. A message that is written while the tab is open moves its conversation up at once. */
  function lastTime(id: string) {
    const time = latest.times[id];
    return time && Date.parse(time) > openedAt ? time : order[id];
  }
  return { sections: settled && places ? chatSections(places, lastTime) : undefined, refetch: latest.refetch };
}
