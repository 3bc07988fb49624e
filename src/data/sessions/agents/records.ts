// The sessions around one session: those that it started or that were forked from it, and the one that started it.
import type { Thread } from '@/core/session/thread';
import type { WireRecord } from '@/lib/wire-data';

import type { PlanProgress } from '../plan-progress';

export interface RelatedSession extends Pick<
  Thread,
  'id' | 'title' | 'state' | 'provider' | 'model' | 'created_at' | 'updated_at'
> {
  /** "also" got the same first message, for another model. */
  relation: 'started' | 'fork' | 'also';
  /** What it did last: of the kind "text", or a tool call. */
  activity?: { kind: string; text?: string; tool?: string; input?: WireRecord };
  tokens: number;
  cost_usd?: number;
  todos?: PlanProgress;
}

export interface ThreadAgents {
  sessions: RelatedSession[];
  started_by?: RelatedSession;
}

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /threads/{id}/agents': { answer: ThreadAgents };
  }
}
