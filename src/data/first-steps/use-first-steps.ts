import { useQuery } from '@tanstack/react-query';

import { membersQuery } from '@/core/hub/people/queries';
import { projectsQuery } from '@/core/hub/projects/queries';
import { archivedThreadsQuery, machinesQuery, threadsQuery } from '@/core/hub/threads/queries';
import type { Machine } from '@/core/hub/machine';
import { COMPANY, myPermissionsQuery } from '@/data/access/queries';
import { repositoriesQuery } from '@/data/repositories/queries';

import { STEPS } from './steps';

export type FirstSteps = ReturnType<typeof useFirstSteps>;

const isAny = (list: unknown[]) => list.length > 0;
const isAnyMine = (machines: Machine[]) => machines.some(({ mine }) => mine);
/** Whether there is somebody beside the person, who is a member as well. */
const isAnyOther = (members: unknown[]) => members.length > 1;

/** How far the company has come. Each list is read down to one fact, so that only a new fact re-renders who shows it. */
export function useFirstSteps() {
  const permissions = useQuery(myPermissionsQuery(COMPANY));
  const facts = {
    device: useQuery({ ...machinesQuery, select: isAnyMine }),
    project: useQuery({ ...projectsQuery, select: isAny }),
    github: useQuery({ ...repositoriesQuery(), select: isAny }),
    session: useQuery({ ...threadsQuery(), select: isAny }),
    people: useQuery({ ...membersQuery, select: isAnyOther }),
  };
  const archived = useQuery({ ...archivedThreadsQuery, select: isAny });

  const done = {
    device: facts.device.data === true,
    project: facts.project.data === true,
    github: facts.github.data === true,
    session: facts.session.data === true || archived.data === true,
    people: facts.people.data === true,
  };
  const steps = STEPS.filter(
    ({ key, permission }) => facts[key].data !== undefined && permissions.data?.has(permission),
  );
  const reads = [permissions, ...Object.values(facts)];
  const open = steps.filter(({ key }) => !done[key]);
  const left = open.filter(({ optional }) => !optional);
  return {
    done,
    /** The steps that the person may take. The two lists below hold some of them. */
    steps,
    /** Required, and still to do. */
    left,
    /** Optional, and not done. */
    extras: open.filter(({ optional }) => optional),
    finished: steps.filter(({ key }) => done[key]),
    next: left[0],
    /** The hub has answered everything that the steps depend on, or has failed to. */
    known: reads.every(({ isPending }) => !isPending),
    /** The first failure to read one of these. The step that needs it is left out. */
    error: reads.find(({ error }) => error)?.error ?? undefined,
  };
}
