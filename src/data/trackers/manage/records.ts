// Issue trackers whose issues the company copies into its projects.

export interface Tracker {
  id: string;
  kind: 'linear' | 'jira';
  name: string;
}

export interface NewTracker {
  kind: Tracker['kind'];
  key: string;
}

/** A team or project of the tracker. */
export interface TrackerScope {
  id: string;
  name: string;
}

/** Fills a project with the issues of one scope. */
export interface TrackerBinding extends NewTrackerBinding {
  id: string;
  tracker_id: string;
  synced_at?: string;
}

export interface NewTrackerBinding {
  project_id: string;
  scope_id: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /trackers': { answer: { connections: Tracker[] } };
    'POST /trackers': { body: NewTracker; answer: Tracker };
    'DELETE /trackers/{id}': { answer: void };
    'GET /trackers/{id}/scopes': { answer: { scopes: TrackerScope[] } };
    'POST /trackers/{id}/bindings': { body: NewTrackerBinding; answer: TrackerBinding };
    'GET /projects/{id}/tracker-bindings': { answer: { bindings: TrackerBinding[] } };
    'DELETE /tracker-bindings/{id}': { answer: void };
    'POST /tracker-bindings/{id}/sync': { answer: void };
    'POST /tracker-bindings/{id}/move': { answer: void };
  }
}
