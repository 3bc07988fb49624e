import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';

export const invitesQuery = queryOptions({
  queryKey: queryKeys.invites,
  queryFn: async () => (await unwrap(api.GET('/invites'))).invites,
});

export const tokensQuery = queryOptions({
  queryKey: queryKeys.tokens,
  queryFn: async () => (await unwrap(api.GET('/tokens'))).tokens,
});

export const mailSettingsQuery = queryOptions({
  queryKey: queryKeys.mailSettings,
  queryFn: () => unwrap(api.GET('/settings/mail')),
});
