import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { LINKS_EVERY_MS, PORT_SHARES } from '../queries';

export const portSharesQuery = queryOptions({
  queryKey: [PORT_SHARES],
  queryFn: async () => (await unwrap(api.GET('/port-shares'))).shares,
  refetchInterval: LINKS_EVERY_MS,
});
