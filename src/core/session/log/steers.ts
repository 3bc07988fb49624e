// A steer is a message given to the agent in the middle of its turn. The agent says when it has read it.
import { textOf } from '@/lib/wire-data';

import type { LogEvent, SteerState } from './log-event';
import { KIND, steerId } from './log-event';

const STOPS: string[] = [KIND.exited, KIND.error, KIND.interrupted];

/** After such an event the agent reads no steer that was still waiting. */
export const stopsAgent = (event: LogEvent) => STOPS.includes(event.kind);

/** After such an event nobody waits for an answer any more. */
export const endsTurn = (event: LogEvent) => event.kind === KIND.turnDone || stopsAgent(event);

export const waiting = (message: LogEvent): SteerState =>
  message.data.steer_waits === 'tool' ? { state: 'waiting', waitsForTool: true } : { state: 'waiting' };

/** The state of each steer, by its id. The end of a turn settles no steer: only the agent's word or its stop does. */
export function steerStates(events: LogEvent[]): Map<string, SteerState> {
  const states = new Map<string, SteerState>();
  for (const { kind, data } of events) {
    if (kind !== KIND.steered) continue;
    const id = textOf(data.request_id);
    if (data.ok === true) states.set(id, { state: 'read' });
    else if (!states.has(id)) states.set(id, { state: 'unconfirmed', why: textOf(data.text) });
  }
  const stopped = events.findLast(stopsAgent)?.seq ?? 0;
  for (const event of events) {
    const id = event.kind === KIND.message ? steerId(event) : '';
    if (!id || states.has(id)) continue;
    states.set(
      id,
      stopped > event.seq
        ? { state: 'unconfirmed', why: 'The agent stopped before it confirmed that it read this.' }
        : waiting(event),
    );
  }
  return states;
}
