import { useQuery } from '@tanstack/react-query';

import { meQuery } from './queries';

/** The person's id as a member of the company on show, once it is known. */
export const useMyId = () => useQuery(meQuery).data?.user.id;
