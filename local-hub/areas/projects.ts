/*
 * Keeps the company's projects and their members. Everyone gets all projects in the list, but a
 * closed one can be opened, changed or given members only by those who belong to it. Calls about
 * one project fetch it through the same gate, change the stored record directly, announce the
 * change and answer with the visitor's view of it.
 */
import type { Project } from '@/core/hub/projects/records';

import type { MemberCalls, MemberVisit, OpenCalls, Visitor } from '../calls';
import { byId, find, HubError, requireTexts } from '../hub-error';
import type { HubProject } from '../sample/projects';

/**
 * Adds the picture to the shared list of calls, because it answers with an image instead of data.
 */
declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /projects/{id}/picture': { answer: Response };
  }
}

/**
 * An open project needs no membership; any other visibility does.
 */
export const canOpen = ({ visibility, memberIds }: HubProject, userId: string) =>
  visibility === 'open' || memberIds.includes(userId);

/** The project that a call is about. */
export function openProject({ company, userId }: Visitor, id: string): HubProject {
  // An unknown id fails here as not found, while an existing project that is closed to the visitor
  // gives 403.
  const project = byId(company.projects, id, 'project');
  if (!canOpen(project, userId)) throw new HubError(403, 'not_allowed', 'Only the project’s members can see it.');
  return project;
}

/**
 * The member ids stay behind; the visitor learns only whether they belong. A missing visibility
 * tells that the project is closed to them, which matters because the list includes such projects.
 */
function shownTo(userId: string, project: HubProject): Project {
  const { memberIds, visibility, ...shown } = project;
  return {
    ...shown,
    member: memberIds.includes(userId),
    visibility: canOpen(project, userId) ? visibility : undefined,
  };
}

/**
 * Takes the short name of the event and adds the prefix: “created” goes out as “project.created”.
 */
function tell({ hub, company }: MemberVisit, type: 'created' | 'updated' | 'members_changed', { id }: HubProject) {
  hub.announce(company, { type: `project.${type}`, project_id: id, data: { id } });
}

/**
 * WAVES and picture are declared further down. That works because they are read when a call comes
 * in, after the whole module has run; reading them while this object is built would throw.
 */
export const projectOpenCalls: OpenCalls = {
  'GET /projects/{id}/picture': ({ path }) =>
    new Response(picture(path.id === 'relay' ? 'M20 76 76 20M34 34l28 28M14 50l12-12 36 36-12 12Z' : WAVES), {
      headers: { 'Content-Type': 'image/svg+xml' },
    }),
};

const WAVES = 'M8 40q14-16 28 0t28 0t28 0M8 64q14-16 28 0t28 0t28 0';
const picture = (lines: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96"><rect width="96" height="96" fill="#0c4a6e"/>` +
  `<path d="${lines}" fill="none" stroke="#e0f2fe" stroke-width="7" stroke-linecap="round"/></svg>`;

export const projectCalls: MemberCalls = {
  'GET /projects': ({ company, userId }) => ({ projects: company.projects.map((one) => shownTo(userId, one)) }),

  'POST /projects': (visit) => {
    const { company, userId, body } = visit;
    requireTexts(body, 'name', 'key', 'visibility');
    // A key has two to six characters: “PW” and “PW2” pass, while “P”, “2PW” and “pw” do not.
    if (!/^[A-Z][A-Z0-9]{1,5}$/.test(body.key)) {
      throw new HubError(422, 'bad_key', 'A key is a capital letter and one to five more letters or digits.');
    }
    // Keys are unique across the company, so this also finds projects that the visitor cannot
    // open, and the message gives only the key.
    if (company.projects.some(({ key }) => key === body.key)) {
      throw new HubError(409, 'key_taken', `Another project has the key ${body.key}.`);
    }
    const { name, key, visibility } = body;
    // “as const” keeps the exact words as types instead of widening them to string.
    const look = { mark: 'auto', icon: 'box', color: '#0f766e' } as const;
    // The creator is the first member; otherwise a closed project would be shut to everyone from
    // the start.
    const project = { id: crypto.randomUUID(), name, key, visibility, ...look, memberIds: [userId] };
    company.projects.push(project);
    tell(visit, 'created', project);
    return shownTo(userId, project);
  },

  'GET /projects/{id}': (visit) => shownTo(visit.userId, openProject(visit, visit.path.id)),

  'PATCH /projects/{id}': (visit) => {
    // Object.assign writes into the stored record and returns that same object, so no further save
    // is needed. Fields that are not sent stay.
    const project = Object.assign(openProject(visit, visit.path.id), visit.body);
    tell(visit, 'updated', project);
    return shownTo(visit.userId, project);
  },

  'GET /projects/{id}/members': (visit) => {
    const { memberIds } = openProject(visit, visit.path.id);
    // No roles are stored for projects, so each member is given the same one.
    return { user_ids: memberIds, roles: memberIds.map((user_id) => ({ user_id, role: 'member' })) };
  },

  'PUT /projects/{id}/members/{user_id}': (visit) => {
    const project = openProject(visit, visit.path.id);
    // Only someone who is in the company can join a project; an unknown id stops here, before the
    // list is touched.
    const { id } = byId(visit.company.members, visit.path.user_id, 'member');
    // Adding a member twice leaves one entry, though the change is still announced.
    if (!project.memberIds.includes(id)) project.memberIds.push(id);
    tell(visit, 'members_changed', project);
  },

  'DELETE /projects/{id}/members/{user_id}': (visit) => {
    const project = openProject(visit, visit.path.id);
    // Called for its error alone: removing someone who is not a member fails instead of passing
    // silently.
    find(project.memberIds, (id) => id === visit.path.user_id, 'member');
    project.memberIds = project.memberIds.filter((id) => id !== visit.path.user_id);
    tell(visit, 'members_changed', project);
  },
};
