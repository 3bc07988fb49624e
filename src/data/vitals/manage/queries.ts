/*
 * Declares the calls for history, alerts and watching, and builds the query that reads a
 * computer's history and repeats it every minute.
 */
import { keepPreviousData } from '@tanstack/react-query';

import { api } from '@/core/hub/client/api';
import { hubQuery } from '@/core/hub/client/hub-query';
import { vitalsKeys } from '../queries';

/**
 * Interfaces of the same name merge, so these entries add to the calls that other modules declare.
 */
declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /machines/{id}/vitals/history': { query: { range: string }; answer: unknown };
    'PUT /machines/{id}/vitals/alerts': { body: object; answer: unknown };
    'POST /machines/{id}/vitals/watch': { answer: void };
  }
}

/**
 * `as const` turns the list into a union type, so the query takes only these six texts.
 */
export const RANGES = ['1h', '6h', '24h', '7d', '30d', '90d'] as const;
const HISTORY_EVERY_MS = 60_000;

/** The old range stays on show while a new one loads. */
export const vitalsHistoryQuery = (id: string, range: (typeof RANGES)[number]) =>
  hubQuery(
    vitalsKeys.history(id, range),
    () => api.GET('/machines/{id}/vitals/history', { params: { path: { id }, query: { range } } }),
    { refetchInterval: HISTORY_EVERY_MS, placeholderData: keepPreviousData },
  );
