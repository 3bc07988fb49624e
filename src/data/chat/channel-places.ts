// Every conversation that the person can reach: the company's own and those of the projects that are open to them.
import type { UseQueryResult } from '@tanstack/react-query';
import { useQueries, useQuery, useQueryClient } from '@tanstack/react-query';

import { projectsQuery } from '@/core/hub/projects/queries';
import type { Project } from '@/core/hub/projects/records';
import { queryKeys } from '@/core/hub/query-keys';
import { canOpen } from '@/data/projects/project-access';
import { sum } from '@/lib/sum';

import { channelsQuery } from './queries';
import type { Channel } from './records';

export interface ChannelPlace {
  channel: Channel;
  /** Missing for a conversation of the whole company. */
  project?: Project;
}

/** By the conversation's id. */
export type ChannelPlaces = Map<string, ChannelPlace>;

export type ChatPlaces = ReturnType<typeof useChatPlaces>;

/** The unread messages in all of them. Whoever uses this re-renders only when the number changes, not with each list. */
export function useUnreadMessages() {
  const { data: projects = NO_PROJECTS } = useQuery({ ...projectsQuery, select: openOnes });
  return useQueries({ queries: listsOf(projects), combine: unreadIn });
}

/** A conversation may be in two of the lists. */
function unreadIn(lists: UseQueryResult<Channel[]>[]) {
  const unread = new Map(
    lists.flatMap(({ data = [] }) => data.map((channel) => [channel.id, channel.unread] as const)),
  );
  return sum([...unread.values()]);
}

const listsOf = (projects: Project[]) => [channelsQuery(), ...projects.map(({ id }) => channelsQuery(id))];

/** Whoever uses this re-renders only when something of it changes, such as the tab bar with its counts. */
export function useChatPlaces() {
  const client = useQueryClient();
  const all = useQuery({ ...projectsQuery, select: openOnes });
  const projects = all.data ?? NO_PROJECTS;
  const { lists, error } = useQueries({ queries: listsOf(projects), combine: answersOf });
  return {
    /** The company's list, which is read first. */
    company: lists[0],
    places: placesOf(projects, lists),
    loaded: all.data !== undefined && lists.every(Boolean),
    error: all.error ?? error,
    refetch: () =>
      Promise.all(
        [queryKeys.projects, queryKeys.channels].map((queryKey) => client.refetchQueries({ queryKey, type: 'active' })),
      ),
  };
}

// This list stays the same object until a project changes, and with it the places do. New places would draw every
// conversation's row again.
const openOnes = (projects: Project[]) => projects.filter(canOpen);
const NO_PROJECTS: Project[] = [];

// This function must stay the same object: the query cache then calls it only when an answer has changed.
const answersOf = (lists: UseQueryResult<Channel[]>[]) => ({
  lists: lists.map(({ data }) => data),
  error: lists.find(({ error }) => error)?.error ?? null,
});

/**
 * The first list is the company's, and the others belong to the projects in their order. A conversation that is in both
 * counts as the project's.
 */
export function placesOf(projects: Project[], [company = [], ...lists]: (Channel[] | undefined)[]): ChannelPlaces {
  const places: ChannelPlaces = new Map(company.map((channel) => [channel.id, { channel }]));
  projects.forEach((project, at) => {
    for (const channel of lists[at] ?? []) places.set(channel.id, { channel, project });
  });
  return places;
}

export const totalUnread = (places: Iterable<ChannelPlace>) => sum([...places].map(({ channel }) => channel.unread));
