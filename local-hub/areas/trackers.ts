/*
 * Connects a company to issue trackers and binds a tracker's scopes to projects. A tracker comes
 * first, a binding then joins one of its scopes to a project, and syncing or moving works on that
 * binding. Trackers and bindings live in two lists of the company, tied by tracker_id.
 */
import type { Tracker } from '@/data/trackers/manage/records';

import type { MemberCalls } from '../calls';
import { byId, requireTexts } from '../hub-error';
import { openProject } from './projects';

/**
 * Every tracker offers these same scopes, whatever its kind.
 */
const SCOPES = [
  { id: 'LAB', name: 'Laboratory' },
  { id: 'TANK', name: 'Wave tank' },
];

export const trackerCalls: MemberCalls = {
  'GET /trackers': ({ company }) => ({ connections: company.trackers }),

  'POST /trackers': ({ company, body }) => {
    requireTexts(body, 'kind', 'key');
    // The key has to be sent but is not kept in the record. The kind also serves as the name.
    const tracker: Tracker = { id: crypto.randomUUID(), kind: body.kind, name: body.kind };
    company.trackers.push(tracker);
    return tracker;
  },

  'DELETE /trackers/{id}': ({ company, path }) => {
    const tracker = byId(company.trackers, path.id, 'tracker');
    company.trackers = company.trackers.filter((one) => one !== tracker);
    // The tracker's bindings go with it, or they would point to a tracker that no longer exists.
    company.trackerBindings = company.trackerBindings.filter(({ tracker_id }) => tracker_id !== tracker.id);
  },

  'GET /trackers/{id}/scopes': ({ company, path }) => {
    // The lookup only checks that the tracker exists; the answer does not depend on it.
    byId(company.trackers, path.id, 'tracker');
    return { scopes: SCOPES };
  },

  'POST /trackers/{id}/bindings': (visit) => {
    const { company, body, path } = visit;
    requireTexts(body, 'project_id', 'scope_id');
    const { id: tracker_id } = byId(company.trackers, path.id, 'tracker');
    const { id: scope_id } = byId(SCOPES, body.scope_id, 'project there');
    // The tracker, the scope and the project are all looked up before the push, so a failed lookup
    // leaves no half-made binding.
    const binding = {
      id: crypto.randomUUID(),
      tracker_id,
      scope_id,
      project_id: openProject(visit, body.project_id).id,
    };
    company.trackerBindings.push(binding);
    return binding;
  },

  'GET /projects/{id}/tracker-bindings': (visit) => {
    const { id } = openProject(visit, visit.path.id);
    return { bindings: visit.company.trackerBindings.filter(({ project_id }) => project_id === id) };
  },

  'DELETE /tracker-bindings/{id}': ({ company, path }) => {
    // Removing a binding leaves the project's issues as they are; moving is what frees them.
    const binding = byId(company.trackerBindings, path.id, 'binding');
    company.trackerBindings = company.trackerBindings.filter((one) => one !== binding);
  },

  'POST /tracker-bindings/{id}/sync': ({ company, path, hub }) => {
    const binding = byId(company.trackerBindings, path.id, 'binding');
    // Nothing is fetched here; a sync just sets the time on the binding.
    binding.synced_at = hub.now().toISOString();
  },

  'POST /tracker-bindings/{id}/move': ({ hub, company, path }) => {
    const binding = byId(company.trackerBindings, path.id, 'binding');
    // Moving makes the project's tracked issues the hub's own: they become editable and lose their
    // tracker. Issues of other projects, and those without a tracker, are passed over and not
    // announced.
    for (const issue of company.issues) {
      if (issue.project_id !== binding.project_id || !issue.tracker) continue;
      Object.assign(issue, { read_only: false, tracker: undefined });
      hub.announce(company, { type: 'issue.updated', project_id: issue.project_id, data: { id: issue.id } });
    }
    // The binding goes last, once its issues no longer depend on the tracker.
    company.trackerBindings = company.trackerBindings.filter((one) => one !== binding);
  },
};
