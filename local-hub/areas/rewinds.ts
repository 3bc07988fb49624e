// Taking a session back to before a message, and undoing that. The log loses nothing: an event says what is hidden.
import { KIND } from '@/core/session/log/log-event';
import { shownIn } from '@/core/session/log/rewinds';
import { isBusy } from '@/core/session/session-state';
import type { Thread } from '@/core/session/thread';
import { textOf } from '@/lib/wire-data';

import { titleOf } from '../agent';
import type { MemberCalls } from '../calls';
import type { Company } from '../company';
import { HubError, missing } from '../hub-error';
import { editedFiles } from '../session-facts';
import { change, log } from '../session-log';
import { beat } from '../turns';
import { reachable } from './sessions';

/** The message that began a turn, and all that followed it. */
function eventsFrom(company: Company, thread: Thread, seq: number) {
  const all = company.logs.get(thread.id);
  // Sequence numbers start at 1, so event 5 sits at index 4 and the slice begins with the message
  // itself. The filter is built from the whole log, because what hides an event may stand outside
  // the slice.
  const events = all.slice(seq - 1).filter(shownIn(all));
  const turns = events.filter(({ kind, data }) => kind === KIND.message && data.turn);
  const [message] = turns;
  // The first visible turn must be the very event asked for. A number that belongs to another kind
  // of event, to a hidden message or to nothing at all fails here, as does a missing one, which
  // reads as 0.
  if (message?.seq !== seq) throw missing('message');
  return { message, events, turns: turns.length };
}

/**
 * Hands the thread back so that the check can wrap the lookup.
 */
function atRest(thread: Thread) {
  if (isBusy(thread.state)) throw new HubError(409, 'busy', 'Stop the agent first.');
  return thread;
}

export const rewindCalls: MemberCalls = {
  'GET /threads/{id}/rewind': (visit) => {
    const thread = reachable(visit);
    const { events, turns } = eventsFrom(visit.company, thread, Number(visit.query.get('seq')));
    // Covers just the stretch that a rewind would hide, not the whole session.
    const files = editedFiles(thread, events).map((path) => ({ path, status: 'modified' }));
    return {
      turns,
      files: thread.worktree,
      repos: thread.worktree ? [{ name: thread.repos[0]?.name ?? '', files }] : [],
      exact: thread.provider === 'claude',
    };
  },

  'POST /threads/{id}/rewind': (visit) => {
    const { seq, files } = visit.body;
    const thread = atRest(reachable(visit));
    // Checks the message and reads its text before anything is logged, so a bad number leaves the
    // log untouched.
    const text = textOf(eventsFrom(visit.company, thread, seq).message.data.text);
    log(visit, thread, beat(KIND.rewound, { seq, files, text: `Went back to before “${titleOf(text)}”` }));
    change(visit, thread, { state: 'idle' });
    return { thread, text };
  },

  'POST /threads/{id}/rewind/undo': (visit) => {
    const thread = atRest(reachable(visit));
    const events = visit.company.logs.get(thread.id);
    // Undoings are searched along with rewinds. Once a rewind is undone, that undoing is the
    // newest of the two kinds, so a second attempt gets 409, as does one aimed at an older rewind.
    const newest = events.findLast(({ kind }) => kind === KIND.rewound || kind === KIND.rewindUndone);
    if (newest?.kind !== KIND.rewound || newest.seq !== visit.body.seq) {
      throw new HubError(409, 'not_newest', 'Only the newest rewind can be undone.');
    }
    log(visit, thread, beat(KIND.rewindUndone, { rewind: newest.seq, text: 'The rewind was undone.' }));
    change(visit, thread, {});
    return thread;
  },
};
