import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { profileKeys } from '../queries';
import type { PersonLook } from './records';

export const peopleLooksQuery = queryOptions({
  queryKey: profileKeys.looks,
  queryFn: async () => (await unwrap(api.GET('/people/looks'))).people,
  staleTime: 5 * 60_000,
});

export const myProfileQuery = queryOptions({
  queryKey: profileKeys.mine,
  queryFn: () => unwrap(api.GET('/me/profile')),
});

export const personProfileQuery = (personId: string) =>
  queryOptions({
    queryKey: profileKeys.person(personId),
    queryFn: () => unwrap(api.GET('/people/{person_id}/profile', { params: { path: { person_id: personId } } })),
    staleTime: 60_000,
  });

/** The look of a person, known by their own id or by one that they have as a member. */
export const findLook = (
  looks: PersonLook[] | undefined,
  { personId, userId }: { personId?: string; userId?: string },
) => looks?.find((look) => look.person_id === personId || (userId !== undefined && look.user_ids.includes(userId)));
