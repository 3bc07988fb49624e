// When and where the app was in use, as the hub is told.

export interface PresencePlace {
  place: 'session' | 'chat' | 'issue' | 'other';
  /** The session in view. */
  thread?: string;
}

export interface PresenceMinute {
  /** The minute's start as an ISO text. */
  at: string;
  /** The person was using the app, which was not just open. */
  engaged: boolean;
  place: PresencePlace['place'];
  thread_id?: string;
}

export interface PresenceReport {
  client: 'mobile';
  /** "Android phone" and the like. */
  device: string;
  minutes: PresenceMinute[];
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'POST /presence': { body: PresenceReport; answer: void };
  }
}
