import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

/** Every key of this area begins with it. */
export const VITALS = 'vitals';

export const vitalsKeys = {
  all: [VITALS],
  overview: [VITALS, 'overview'],
  device: (id: string) => [VITALS, 'device', id],
  history: (id: string, range: string) => [VITALS, 'history', id, range],
  thread: (id: string) => [VITALS, 'thread', id],
} as const;

const DEVICES_EVERY_MS = 15_000;
const SESSION_EVERY_MS = 10_000;

export const vitalsOverviewQuery = queryOptions({
  queryKey: vitalsKeys.overview,
  queryFn: async () => (await unwrap(api.GET('/vitals'))).devices,
  refetchInterval: DEVICES_EVERY_MS,
});

export const deviceVitalsQuery = (id: string) =>
  queryOptions({
    queryKey: vitalsKeys.device(id),
    queryFn: () => unwrap(api.GET('/machines/{id}/vitals', pathOf(id))),
    refetchInterval: DEVICES_EVERY_MS,
  });

export const threadVitalsQuery = (thread: string) =>
  queryOptions({
    queryKey: vitalsKeys.thread(thread),
    queryFn: () => unwrap(api.GET('/threads/{id}/vitals', pathOf(thread))),
    refetchInterval: SESSION_EVERY_MS,
    retry: false,
  });
