/** The newest package of the app, as the hub publishes it. */
export interface ReleaseManifest {
  version: string;
  platform: string;
  /** Where the package is. */
  url: string;
  sha256: string;
  /** In bytes. */
  size: number;
  notes?: string;
  published_at?: string;
}

/** A manifest that the app believes. */
export interface Release {
  version: string;
  url: string;
  /** In lower case. */
  sha256: string;
  size: number;
  /** May be empty, as may be the time. */
  notes: string;
  publishedAt: string;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /releases/latest': { query: { platform: string }; answer: ReleaseManifest };
  }
}
