import type { QueryClient } from '@tanstack/react-query';
import { useQuery } from '@tanstack/react-query';

import { meQuery } from './queries';

/** The person's id as a member of the company on show, once it is known. */
export const useMyId = () => useQuery(meQuery).data?.user.id;

/** The same outside a view. */
export const myId = (client: QueryClient) => client.getQueryData(meQuery.queryKey)?.user.id;
