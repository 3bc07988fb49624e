/*
 * Builds the cache keys and queries for the vitals of all computers, of one computer and of one
 * session. Each query repeats itself while it is in use: the computers every 15 seconds, a session
 * every 10.
 */
import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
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

export const vitalsOverviewQuery = hubListQuery(vitalsKeys.overview, 'devices', () => api.GET('/vitals'), {
  refetchInterval: DEVICES_EVERY_MS,
});

export const deviceVitalsQuery = (id: string) =>
  hubQuery(vitalsKeys.device(id), () => api.GET('/machines/{id}/vitals', pathOf(id)), {
    refetchInterval: DEVICES_EVERY_MS,
  });

/**
 * `retry: false` lets a failure show at once instead of after several tries; the interval asks
 * again anyway.
 */
export const threadVitalsQuery = (thread: string) =>
  hubQuery(vitalsKeys.thread(thread), () => api.GET('/threads/{id}/vitals', pathOf(thread)), {
    refetchInterval: SESSION_EVERY_MS,
    retry: false,
  });
