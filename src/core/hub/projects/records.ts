export type ProjectVisibility = 'open' | 'restricted';

export interface Project {
  id: string;
  /** Short and in capitals: the "PAY" of the issue "PAY-12". */
  key: string;
  name: string;
  /** The person belongs to it. */
  member: boolean;
  /** Missing when the person may not open the project: it is listed all the same. */
  visibility?: ProjectVisibility;
  mark?: 'auto' | 'key' | 'icon' | 'text' | 'image';
  /** An icon's name, or the text of the mark "text". */
  icon: string;
  /** A colour's name, or "#" and six digits. */
  color: string;
  /** The path of the project's picture on the hub. */
  image?: string;
}

export interface NewProject {
  name: string;
  key: string;
  visibility: ProjectVisibility;
}

export interface ProjectMembers {
  user_ids: string[];
  roles?: { user_id?: string; role: string }[];
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /projects': { answer: { projects: Project[] } };
    'POST /projects': { body: NewProject; answer: Project };
    'GET /projects/{id}': { answer: Project };
    'GET /projects/{id}/members': { answer: ProjectMembers };
    'DELETE /projects/{id}/members/{user_id}': { answer: void };
  }
}
