import { useQuery } from '@tanstack/react-query';

import { useDrawer } from '@/common/drafts/draft-store';
import { DRAFT_KEYS } from '@/common/drafts/drafts';
import { projectsQuery } from '@/core/hub/projects/queries';
import type { Project } from '@/core/hub/projects/records';
import type { Thread } from '@/core/session/thread';
import { useProjectPermission } from '@/data/access/use-project-permission';

import {
  allAnswered,
  defaultStartProject,
  rememberedStartProject,
  startableProjects,
  startProjectStore,
} from './start-project';

/**
 * The person's projects, those of them in which they may start sessions, and the one with which the form opens:
 * `wantedId`, if there is one, else that for which they have last begun a message. `known` is false while the form
 * cannot tell whether there is any.
 */
export function useStartProjects(wantedId?: string, sessions: readonly Thread[] = []) {
  const { data: all, error } = useQuery(projectsQuery);
  const mine = all?.filter(({ member }) => member) ?? [];
  const begun = useDrawer(({ words }) =>
    [...words.keys()].flatMap((key) => mine.filter(({ id }) => key === DRAFT_KEYS.newSession(id))).at(-1),
  )?.id;
  const firstOf = (projects: readonly Project[]) =>
    wantedId ?? defaultStartProject(projects, begun ?? rememberedStartProject(startProjectStore), sessions)?.id;

  // One answer is enough to write. The others are asked for after it, as a phone sends only a few requests at a time.
  const likelyId = firstOf(mine);
  const likely = mine.filter(({ id }) => id === likelyId);
  const isAnswered = useProjectPermission(likely, 'session.start').size === likely.length;
  const answers = useProjectPermission(isAnswered ? mine : [], 'session.start');
  const startable = startableProjects(mine, answers);
  const known = !!all && (allAnswered(mine, answers) || startable.some((project) => likely.includes(project)));
  const firstId = known && startable.length > 0 ? firstOf(startable) : undefined;
  return { all, mine, startable, known, firstId, likelyId, error };
}
