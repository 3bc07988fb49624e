import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { profileKeys } from '../queries';
import type { PersonLook } from './records';

export const peopleLooksQuery = hubListQuery(profileKeys.looks, 'people', () => api.GET('/people/looks'), {
  staleTime: 5 * 60_000,
});

export const myProfileQuery = hubQuery(profileKeys.mine, () => api.GET('/me/profile'));

export const personProfileQuery = (personId: string) =>
  hubQuery(
    profileKeys.person(personId),
    () => api.GET('/people/{person_id}/profile', { params: { path: { person_id: personId } } }),
    { staleTime: 60_000 },
  );

/** The look of a person, known by their own id or by one that they have as a member. */
export const findLook = (
  looks: PersonLook[] | undefined,
  { personId, userId }: { personId?: string; userId?: string },
) => looks?.find((look) => look.person_id === personId || (userId !== undefined && look.user_ids.includes(userId)));
