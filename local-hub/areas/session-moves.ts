// A session goes on on another computer.
import { canMoveToDevice } from '@/core/session/asks/device-move';
import { KIND } from '@/core/session/log/log-event';
import { isBusy } from '@/core/session/session-state';
import type { Thread } from '@/core/session/thread';
import type { DeviceMovePreview } from '@/data/sessions/moves';
import { textOf } from '@/lib/wire-data';

import { machineName, moveTo, otherMachines } from '../agent/scenes';
import type { MemberCalls } from '../calls';
import { byId, HubError, requireTexts } from '../hub-error';
import { editedFiles } from '../session-facts';
import type { Place } from '../session-log';
import { log } from '../session-log';
import { beat } from '../turns';
import { openRequest } from './session-cards';
import { threadIn } from './sessions';

/**
 * The first reason that applies is the one told, and undefined means that the session itself is
 * free to go.
 */
function refusalOf(thread: Thread): string | undefined {
  if (!canMoveToDevice(thread)) return 'This session cannot go on on another device.';
  if (thread.state === 'offline') return 'The session’s computer is offline.';
  if (thread.moving_to) return `It is on its way to ${thread.moving_to} already.`;
  return isBusy(thread.state) ? 'The agent is at work. Stop it, or wait until its turn ends.' : undefined;
}

/**
 * Serves both the preview and the move, so a move is refused for the same reasons that the preview
 * shows.
 */
function movePlan(place: Place, thread: Thread, machine: string | null): DeviceMovePreview {
  const targets = otherMachines(place, thread).map(({ id, name, os, online }) => ({
    ...{ id, name, os },
    ready: online,
    why: online ? undefined : 'Offline',
  }));
  // Without a machine the plan only lists the choices: there is no target, no repositories, and a
  // refusal can come from the session alone.
  const target = machine === null ? undefined : byId(targets, machine, 'computer');
  const changed = editedFiles(thread, place.company.logs.get(thread.id));
  // What holds the session back outranks an offline target. The size grows with the changed files,
  // so 3 of them make 55,200 bytes, and a Windows target gets a summary of the conversation in
  // place of an exact copy.
  return {
    targets,
    refused: refusalOf(thread) ?? (target?.ready === false ? `${target.name} is offline.` : undefined),
    from: { name: machineName(place, thread.machine_id) },
    to: target && { name: target.name },
    repos: target ? [{ changed, unpushed: 1, ignored: ['.env', 'build/cache'], ignored_more: 0 }] : [],
    bytes: 18_400 * changed.length,
    ...(target?.os === 'windows'
      ? { conversation: 'summary', why: 'its paths are written another way' }
      : { conversation: 'exact' }),
  };
}

export const sessionMoveCalls: MemberCalls = {
  'GET /threads/{id}/device-move': (visit) =>
    movePlan(visit, threadIn(visit.company, visit.path.id), visit.query.get('machine_id')),

  'POST /threads/{id}/device-move': (visit) => {
    const { company, path, body, hub } = visit;
    const thread = threadIn(company, path.id);
    requireTexts(body, 'machine_id');
    // Worked out afresh, because the session may have become busy or the computer gone offline
    // since the preview.
    const { refused } = movePlan(visit, thread, body.machine_id);
    if (refused) throw new HubError(409, 'cannot_move', refused);
    hub.agent.answer(visit, thread, moveTo(body.machine_id));
    return thread;
  },

  'POST /threads/{id}/moves/{ask_id}/answer': (visit) => {
    const { company, path, body, hub, person } = visit;
    const thread = threadIn(company, path.id);
    // Throws when the request has been answered already, so one request can't start two moves.
    const { data } = openRequest(visit, thread, KIND.sessionMove, 'ask_id', path.ask_id);
    // Keeps all the fields of the request, its id among them. That makes the event logged next the
    // newest one for this id, and its new state closes the request.
    const asked = { ...data, answered_by: person.name, answered_at: hub.now().toISOString() };
    log(visit, thread, beat(KIND.sessionMove, { ...asked, state: body.accept ? 'accepted' : 'declined' }));
    // The target is read from the logged request, not from the answer, so whoever accepts can't
    // send the session elsewhere. A refusal ends with the log entry.
    if (body.accept) hub.agent.answer(visit, thread, moveTo(textOf(data.to_id), asked));
  },
};
