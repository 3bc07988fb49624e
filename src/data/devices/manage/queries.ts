/*
 * Defines the polled query for shared ports, at the same pace as the device links.
 */
import { api } from '@/core/hub/client/api';
import { hubListQuery } from '@/core/hub/client/hub-query';
import { LINKS_EVERY_MS, PORT_SHARES } from '../queries';

export const portSharesQuery = hubListQuery([PORT_SHARES], 'shares', () => api.GET('/port-shares'), {
  refetchInterval: LINKS_EVERY_MS,
});
