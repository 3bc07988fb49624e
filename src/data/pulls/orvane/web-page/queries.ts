import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { orvanePullKeys } from '../queries';

export const orvanePullCommitsQuery = (id: string) =>
  hubQuery(orvanePullKeys.commits(id), () => api.GET('/orvane-pulls/{id}/commits', pathOf(id)), { retry: false });

/** The pull requests that build on each other. */
export const orvanePullStackQuery = (id: string) =>
  hubQuery(orvanePullKeys.stack(id), () => api.GET('/orvane-pulls/{id}/stack', pathOf(id)), { retry: false });
