// Every conversation that the person can reach: the company's own and those of the projects that are open to them.
import type { UseQueryResult } from '@tanstack/react-query';
import { useQueries, useQuery, useQueryClient } from '@tanstack/react-query';

import { projectsQuery } from '@/core/hub/projects/queries';
import type { Project } from '@/core/hub/projects/records';
import { queryKeys } from '@/core/hub/query-keys';
import { canOpen } from '@/data/projects/project-access';

import { channelsQuery } from './queries';
import type { Channel } from './records';

export interface ChannelPlace {
  channel: Channel;
  /** Missing for a conversation of the whole company. */
  project?: Project;
}

/** By the conversation's id. */
export type ChannelPlaces = Map<string, ChannelPlace>;

/** The places alone. Whoever uses this re-renders only when they change, such as the tab bar with its counts. */
export function useChannelPlaces(): ChannelPlaces {
  const projects = useOpenProjects().data ?? NO_PROJECTS;
  return placesOf(projects, useQueries({ queries: listsOf(projects), combine: answers }));
}

export function useChatPlaces() {
  const client = useQueryClient();
  const all = useOpenProjects();
  const projects = all.data ?? NO_PROJECTS;
  const { lists, error } = useQueries({ queries: listsOf(projects), combine: answersAndError });
  return {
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
const useOpenProjects = () => useQuery({ ...projectsQuery, select: openOnes });
const openOnes = (projects: Project[]) => projects.filter(canOpen);
const NO_PROJECTS: Project[] = [];

const listsOf = (projects: Project[]) => [channelsQuery(), ...projects.map(({ id }) => channelsQuery(id))];

// These functions must stay the same objects: the query cache then calls them only when an answer has changed.
const answers = (lists: UseQueryResult<Channel[]>[]) => lists.map(({ data }) => data);
const answersAndError = (lists: UseQueryResult<Channel[]>[]) => ({
  lists: answers(lists),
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

export function totalUnread(places: Iterable<ChannelPlace>): number {
  let total = 0;
  for (const { channel } of places) total += channel.unread;
  return total;
}
