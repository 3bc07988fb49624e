import type { QueryClient } from '@tanstack/react-query';
import { useQuery } from '@tanstack/react-query';

import { shownPlace } from '@/core/hub/shown-place';

import { meQuery } from './queries';

/** The person's id as a member of the company on show, once it is known. */
export const useMyId = () => useQuery(meQuery).data?.user.id;

/** The same outside a view. Unknown after a change of company, until the hub has said who the person is there. */
export const myId = (client: QueryClient) =>
  shownPlace() ? client.getQueryData(meQuery.queryKey)?.user.id : undefined;
