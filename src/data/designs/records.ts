// Designs: screens that an agent draws as HTML pages, frame by frame and version by version.

export interface DesignRecord {
  id: string;
  project_id: string;
  title: string;
  /** Who draws it: the project's designer agent, or a session of its own. */
  runner: 'designer' | 'session';
  /** The session in which people talk about it. */
  thread_id?: string | null;
  /** In the order to show. A project's list may leave them out. */
  frames?: DesignFrame[];
}

export interface DesignFrame {
  id: string;
  name: string;
  /** In pixels of the page. */
  width: number;
  height: number;
  /** The newest one. */
  current_version: number;
  /** Its place on the canvas. */
  x: number;
  y: number;
}

export interface FrameVersion {
  version: number;
  /** What changed. */
  note?: string;
}

/** The project's choice of who draws its designs. */
export interface ProjectDesigner {
  /** Somebody chose it. */
  chosen: boolean;
  agent_id?: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /projects/{id}/designs': { answer: { designs: DesignRecord[] } };
    'GET /designs/{id}': { answer: DesignRecord };
    'GET /frames/{id}/versions': { answer: { versions: FrameVersion[] } };
    /** The page itself, no JSON. */
    'GET /frames/{id}/html': { query: { version: number }; answer: Response };

    // No screen makes these calls yet, and nothing reads the bodies and answers that have no type here.
    'POST /projects/{id}/designs': { body: object; answer: DesignRecord };
    'PATCH /designs/{id}': { body: object; answer: DesignRecord };
    'PUT /frames/{id}': { body: object; answer: DesignFrame };
    'GET /designs/{id}/handoff': { answer: unknown };
    'POST /designs/{id}/handoff': { body: object; answer: unknown };
    'GET /designs/{id}/comments': { answer: { comments: unknown[] } };
    'POST /frames/{id}/comments': { body: object; answer: unknown };
    'POST /design-comments/{id}/resolve': { answer: unknown };
    'GET /projects/{id}/designer': { answer: ProjectDesigner };
    'PUT /projects/{id}/designer': { body: { agent_id: string }; answer: ProjectDesigner };
    'GET /projects/{id}/design-system': { answer: unknown };
    'PUT /projects/{id}/design-system/choice': { body: { design_system_id: string }; answer: unknown };
    'GET /design-systems': { answer: { design_systems: unknown[] } };
    'POST /design-systems': { body: object; answer: unknown };
    'GET /design-systems/{id}': { answer: unknown };
    'PATCH /design-systems/{id}': { body: object; answer: unknown };
    'GET /design-systems/{id}/versions': { answer: { versions: unknown[] } };
  }
}
