import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { queryKeys } from '@/core/hub/query-keys';

export const invitesQuery = hubListQuery(queryKeys.invites, 'invites', () => api.GET('/invites'));

export const tokensQuery = hubListQuery(queryKeys.tokens, 'tokens', () => api.GET('/tokens'));

export const mailSettingsQuery = hubQuery(queryKeys.mailSettings, () => api.GET('/settings/mail'));
