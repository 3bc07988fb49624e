// The messages of the live socket. Each is looked at by several readers in turn, and agents at work send many: its JSON
// is parsed once.
import type { WireRecord } from '@/lib/wire-data';
import { isRecord, jsonOf } from '@/lib/wire-data';

let lastText = '';
let lastMessage: WireRecord | null = null;

/**
 * null for a frame that is no text or no JSON record. Everyone who asks gets the same record, so nobody may change it.
 */
export function readLiveMessage(frame: unknown): WireRecord | null {
  if (typeof frame !== 'string') return null;
  if (frame !== lastText) {
    const message = jsonOf(frame);
    lastText = frame;
    lastMessage = isRecord(message) ? message : null;
  }
  return lastMessage;
}
