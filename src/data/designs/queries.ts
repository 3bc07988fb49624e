/*
 * Defines the cache keys of designs and the queries that fill them. JSON answers go through the
 * hub query helpers, while the HTML of a frame has query options of its own, because it is read as
 * text and stays fresh for good. The hooks that change designs use the same keys, so a changed
 * shape must suit both sides.
 */
import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';

export const designKeys = {
  all: ['designs'],
  project: (project: string) => ['designs', 'project', project],
  design: (id: string) => ['designs', 'design', id],
  versions: (frame: string) => ['designs', 'frame-versions', frame],
  // The version is part of the key, so pages of several versions lie in the cache side by side.
  html: (frame: string, version: number) => ['designs', 'frame-html', frame, version],
  designer: (project: string) => ['designs', 'designer', project],
} as const;

export const designsQuery = (project: string) =>
  hubListQuery(designKeys.project(project), 'designs', () => api.GET('/projects/{id}/designs', pathOf(project)));

export const designQuery = (id: string) => hubQuery(designKeys.design(id), () => api.GET('/designs/{id}', pathOf(id)));

export const frameVersionsQuery = (frame: string) =>
  hubListQuery(designKeys.versions(frame), 'versions', () => api.GET('/frames/{id}/versions', pathOf(frame)));

/** The page of a version never changes. */
export const frameHtmlQuery = (frame: string, version: number) =>
  queryOptions({
    queryKey: designKeys.html(frame, version),
    // A query function must not resolve to undefined, as TanStack Query treats that as a failure.
    queryFn: async () => {
      const params = { path: { id: frame }, query: { version } };
      const page = await unwrap<string | undefined>(api.GET('/frames/{id}/html', { params, parseAs: 'text' }));
      // The client gives undefined for an empty page.
      return page ?? '';
    },
    staleTime: Infinity,
  });
