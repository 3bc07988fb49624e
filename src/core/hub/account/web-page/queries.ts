import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';

/** The Google account that waits to be taken on, if any. */
export const pendingGoogleLinkQuery = queryOptions({
  queryKey: queryKeys.googleLink,
  queryFn: () => unwrap(api.GET('/auth/google/link')),
  retry: false,
});
