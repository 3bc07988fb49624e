// What the composer's send key does in each state of a session.
import type { Machine } from '@/core/hub/machine';
import type { Thread, ThreadState } from '@/core/session/thread';

export interface SendMode {
  action: 'Send' | 'Steer' | 'Queue';
  canSend: boolean;
  canStop: boolean;
  /** May be empty. */
  hint: string;
}

const SEND: SendMode = { action: 'Send', canSend: true, canStop: false, hint: '' };
const ARCHIVED: SendMode = { ...SEND, canSend: false, hint: 'Archived: unarchive it to go on' };
const QUEUE: SendMode = { action: 'Queue', canSend: true, canStop: true, hint: 'Queued: sent when this turn ends' };
const STEER: SendMode = { ...QUEUE, action: 'Steer', hint: 'Steer: the agent reads it during this turn' };
const STARTING: SendMode = { ...QUEUE, hint: 'Starting: sent once it is ready' };
const OFFLINE: SendMode = { ...QUEUE, canStop: false, hint: 'Device offline: sent when it is back' };

/** Nothing for a state that the app does not know. */
export function composerMode(state: ThreadState, steerable: boolean): SendMode | undefined {
  switch (state) {
    case 'working':
    case 'waiting':
      return steerable ? STEER : QUEUE;
    case 'starting':
      return STARTING;
    case 'offline':
      return OFFLINE;
    case 'archived':
      return ARCHIVED;
    case 'idle':
    case 'failed':
      return SEND;
    default:
      return undefined;
  }
}

/** Whether the agent would read a message in the middle of its turn. */
export function canSteer(thread: Thread, machine: Machine | undefined, compacting: boolean): boolean {
  if (compacting || (thread.state !== 'working' && thread.state !== 'waiting')) return false;
  return machine?.agents.some(({ provider, steers }) => provider === thread.provider && steers) ?? false;
}
