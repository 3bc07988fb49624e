import type { Project } from '../records';

export type ProjectChange = Partial<Omit<Project, 'id' | 'member'>>;

declare module '@/core/hub/calls' {
  interface HubCalls {
    'PATCH /projects/{id}': { body: ProjectChange; answer: Project };
    'PUT /projects/{id}/members/{user_id}': { answer: void };
  }
}
