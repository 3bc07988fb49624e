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

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /projects/{id}/designs': { answer: { designs: DesignRecord[] } };
    'GET /designs/{id}': { answer: DesignRecord };
    'GET /frames/{id}/versions': { answer: { versions: FrameVersion[] } };
    /** The page itself, no JSON. */
    'GET /frames/{id}/html': { query: { version: number }; answer: Response };
  }
}
