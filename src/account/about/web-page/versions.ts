import type { HubFacts } from '../versions';
import { hubLines, withBuild } from '../versions';

// For a client in a browser. The phone does not call it.

export interface ClientFacts extends HubFacts {
  /** Empty for the web app. */
  app: string;
  update: string;
  userAgent: string;
}

export const aboutDetails = ({ app, update, userAgent, ...hub }: ClientFacts) =>
  [
    app === '' ? 'Orvane web app' : `Orvane app ${withBuild(app)}`,
    ...hubLines(hub),
    ...(update === '' ? [] : [`Update: ${update}`]),
    `Browser: ${userAgent}`,
  ].join('\n');
