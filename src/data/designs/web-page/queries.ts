import { useQuery } from '@tanstack/react-query';

import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { designKeys, designQuery } from '../queries';
import type { ProjectDesigner } from './records';

export const useDesign = (id: string) => useQuery(designQuery(id));

/** What people say about a design goes stale with it. */
export const commentsKey = (design: string) => [...designKeys.design(design), 'comments'];

export const commentsQuery = (design: string) =>
  hubListQuery(commentsKey(design), 'comments', () => api.GET('/designs/{id}/comments', pathOf(design)));

export const projectDesignerQuery = (project: string) =>
  hubQuery(designKeys.designer(project), () => api.GET('/projects/{id}/designer', pathOf(project)));

/** The agent that somebody chose; empty when nobody did. */
export const pickedDesigner = ({ chosen, agent_id = '' }: ProjectDesigner) => (chosen ? agent_id : '');
