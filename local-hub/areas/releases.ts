// The phone app's own packages, as a hub publishes them.
import { createHash } from 'node:crypto';

import type { OpenCalls } from '../calls';
import type { Hub } from '../hub';
import { missing } from '../hub-error';

/**
 * Merging into the shared call map gives the package call a raw Response as its answer.
 */
declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /releases/package': { answer: Response };
  }
}

/**
 * Both calls take the release from here, so a hub without one fails the same way in each.
 */
function newest({ release }: Hub) {
  if (!release) throw missing('release');
  return release;
}

export const releaseCalls: OpenCalls = {
  'GET /releases/latest': ({ hub, query, request }) => {
    const { version, file } = newest(hub);
    // The relative link swaps the last path segment and drops the query:
    // “/releases/latest?platform=x” becomes “/releases/package”.
    return {
      version,
      platform: query.get('platform') ?? '',
      url: new URL('package', request.url).href,
      sha256: createHash('sha256').update(file).digest('hex'),
      size: file.length,
      published_at: hub.now().toISOString(),
    };
  },
  'GET /releases/package': ({ hub }) => new Response(newest(hub).file),
};
