import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { orvanePullKeys } from '../queries';

export const orvanePullCommitsQuery = (id: string) =>
  queryOptions({
    queryKey: orvanePullKeys.commits(id),
    queryFn: () => unwrap(api.GET('/orvane-pulls/{id}/commits', pathOf(id))),
    retry: false,
  });

/** The pull requests that build on each other. */
export const orvanePullStackQuery = (id: string) =>
  queryOptions({
    queryKey: orvanePullKeys.stack(id),
    queryFn: () => unwrap(api.GET('/orvane-pulls/{id}/stack', pathOf(id))),
    retry: false,
  });
