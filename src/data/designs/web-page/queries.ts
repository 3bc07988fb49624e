import { queryOptions, useQuery } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { designKeys, designQuery } from '../queries';
import type { ProjectDesigner } from './records';

export const useDesign = (id: string) => useQuery(designQuery(id));

/** What people say about a design goes stale with it. */
export const commentsKey = (design: string) => [...designKeys.design(design), 'comments'];

export const commentsQuery = (design: string) =>
  queryOptions({
    queryKey: commentsKey(design),
    queryFn: async () => (await unwrap(api.GET('/designs/{id}/comments', pathOf(design)))).comments,
  });

export const projectDesignerQuery = (project: string) =>
  queryOptions({
    queryKey: designKeys.designer(project),
    queryFn: () => unwrap(api.GET('/projects/{id}/designer', pathOf(project))),
  });

/** The agent that somebody chose; empty when nobody did. */
export const pickedDesigner = ({ chosen, agent_id = '' }: ProjectDesigner) => (chosen ? agent_id : '');
