/*
 * Adds the web page's calls to `HubCalls` by declaration merging, so their paths, bodies and
 * answers are typed; nothing of it remains at run time.
 */
import type { LogEvent } from '@/core/session/log/log-event';
import type { Thread } from '@/core/session/thread';
import type { WireRecord } from '@/lib/wire-data';

/**
 * The imports above make this a module, which lets the block extend the existing one.
 */
declare module '@/core/hub/calls' {
  interface HubCalls {
    'DELETE /machines/{id}': { answer: void };
    'GET /threads/{id}/events/{seq}': { answer: LogEvent };
    'POST /threads/{id}/steers/{steer}/now': { answer: Thread };
    'POST /threads/{id}/compact': { answer: Thread };
    'PUT /threads/{id}/files': {
      body: { path: string; text: string; base_hash: string; repo?: string };
      answer: WireRecord;
    };
    'GET /threads/{id}/terminals/{n}': { answer: { running: boolean } };
    'DELETE /threads/{id}/terminals/{n}': { answer: void };
  }
}
