import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';
import { queryKeys } from '@/core/hub/query-keys';

/** The Google account that waits to be taken on, if any. */
export const pendingGoogleLinkQuery = hubQuery(queryKeys.googleLink, () => api.GET('/auth/google/link'), {
  retry: false,
});
