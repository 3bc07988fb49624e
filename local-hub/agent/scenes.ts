// What the scripted agent can do beyond its own log, and what can befall it.
import type { LimitsCard } from '@/core/hub/usage/records';
import { KIND, RESTART_REASON } from '@/core/session/log/log-event';
import type { Thread } from '@/core/session/thread';
import type { RelatedSession } from '@/data/sessions/agents/records';
import { HOUR_MS } from '@/lib/durations';
import type { WireRecord } from '@/lib/wire-data';
import { textOf } from '@/lib/wire-data';

import { limitCardOf, loginOf } from '../limit-cards';
import type { HubPullAction } from '../sample/github-pulls';
import { plainThread } from '../sample/sessions';
import type { Place } from '../session-log';
import { change, log, pass } from '../session-log';
import { beat } from '../turns';
import type { Scene } from './steps';
import { perform, TOOL_WORDS } from './steps';

const LIMIT_MS = 2 * HOUR_MS;
const RESTART_WORDS = 150;

/**
 * An unknown id gives an empty name, not an error.
 */
export const machineName = ({ company }: Place, id: string) =>
  company.machines.find((one) => one.id === id)?.name ?? '';

/** The computers on which a session could go on: the others of its owner, and the company's. */
export function otherMachines({ company: { machines } }: Place, { machine_id }: Thread) {
  // If the session's computer has no owner, or is not found, `owner` is undefined and only
  // computers without an owner remain.
  const owner = machines.find(({ id }) => id === machine_id)?.ownerId;
  return machines.filter(({ id, ownerId }) => id !== machine_id && (!ownerId || ownerId === owner));
}

export const askToMove: Scene = function* (place, thread) {
  // The first one online is taken. With none the scene ends without a card, and the turn goes on
  // with its next step.
  const target = otherMachines(place, thread).find(({ online }) => online);
  if (!target) return;
  // The turn does not wait for the reply to this card: `playTurns` calls `awaitAnswer` only after
  // beats that `asksPerson` knows, never after a scene.
  yield* perform(
    place,
    thread,
    beat(KIND.sessionMove, {
      ask_id: `move-${thread.last_seq}`,
      state: 'asked',
      from: machineName(place, thread.machine_id),
      to: target.name,
      to_id: target.id,
      prompt: 'Run the long tests here.',
      by_agent: true,
    }),
  );
};

/** `asked`: the data of the agent's own request, whose card follows the move. */
export const moveTo = (machine: string, asked?: WireRecord): Scene =>
  function* (place, thread) {
    // Does nothing without `asked`. Otherwise it repeats the data of the request, with the same
    // `ask_id`, and only the state differs.
    const tell = (state: string) => asked && log(place, thread, beat(KIND.sessionMove, { ...asked, state }));
    // Read before the move, as `machine_id` names the new computer at the end.
    const from = machineName(place, thread.machine_id);
    const to = machineName(place, machine);
    tell('moving');
    // Each step stays for 24 streamed words, twice `TOOL_WORDS`.
    for (const step of ['checking', 'ready', 'sending', 'starting']) {
      change(place, thread, { moving_to: to, moving_step: step });
      yield 2 * TOOL_WORDS;
    }
    tell('moved');
    const device_move = { id: `move-${thread.last_seq}`, from, to, conversation: 'exact', left: '' };
    log(place, thread, beat(KIND.progress, { text: `Moved to ${to}`, device_move }));
    change(place, thread, { machine_id: machine, moving_to: undefined, moving_step: undefined });
    const text = textOf(asked?.prompt);
    if (!text) return;
    log(place, thread, beat(KIND.message, { text, turn: `turn-${thread.last_seq}` }));
    change(place, thread, { state: 'working' });
    // This scene is itself an entry of the agent's inbox, so its turn still runs and `answer` only
    // queues the text. The loop in `playTurns` takes it up once this generator ends.
    place.hub.agent.answer(place, thread, text);
  };

/**
 * The key is the action object itself, not its id: a copy of the action would find nothing. An
 * entry goes away together with its action.
 */
const askedIn = new WeakMap<HubPullAction, { thread: Thread; data: WireRecord }>();

/** Asks to merge the session's own pull request, or the first open one. */
export const askToMerge: Scene = function* (place, thread) {
  const { githubPulls, repositories } = place.company;
  const open = githubPulls.filter(({ pull_request: { state, draft } }) => state === 'open' && !draft);
  const pull = open.find(({ session_ids }) => session_ids.includes(thread.id)) ?? open[0];
  if (!pull) return;
  const { id: pull_id, number, title } = pull.pull_request;
  const asks = { action: 'merge', method: 'squash', delete_branch: true } as const;
  const action: HubPullAction = {
    id: `pull-action-${crypto.randomUUID()}`,
    action: asks.action,
    status: 'asked',
    details: { method: asks.method },
    via: 'agent',
    thread_title: thread.title,
    user_name: '',
    created_at: place.hub.now().toISOString(),
    error: '',
    asks,
  };
  const data = {
    ...asks,
    action_id: action.id,
    pull_id,
    repository: repositories.find(({ id }) => id === pull.repository_id)?.name,
    number,
    title,
    commit_title: `${title} (#${number})`,
    body: 'I read it once more, and **all tests pass**.',
    attribution: `Merged by an agent in the session “${thread.title}”.`,
  };
  // Both happen before the card, because `perform` waits first. Once the card shows, the action
  // exists and `tellOutcome` can find its session.
  pull.actions.push(action);
  askedIn.set(action, { thread, data });
  yield* perform(place, thread, beat(KIND.pullAction, { ...data, state: 'asked' }));
};

/** The card in the session that asked for an action learns what came of it. */
export function tellOutcome(place: Place, action: HubPullAction) {
  // Actions that did not come from `askToMerge` have no entry, and no session hears of them.
  const asked = askedIn.get(action);
  if (!asked) return;
  const data = { ...asked.data, state: action.status, error: action.error };
  log(place, asked.thread, beat(KIND.pullAction, data));
}

/** Begins a session that comes of another one, with its first message. */
export function branchOff(
  place: Place,
  from: Thread,
  relation: RelatedSession['relation'],
  title: string,
  message: { text: string; [field: string]: unknown },
): Thread {
  // The new session works in the same place and with the same settings as `from`, its mode
  // included: one that comes of a session in plan mode proposes a plan too.
  const { machine_id, project_id, provider, account, model, effort, mode, branch, repos, work_dir } = from;
  const thread = plainThread(`t-${crypto.randomUUID()}`, {
    ...{ machine_id, project_id, provider, account, model, effort, mode, branch, repos, work_dir },
    title,
    created_at: place.hub.now().toISOString(),
  });
  place.company.threads.push(thread);
  place.company.origins.set(thread.id, { from: from.id, relation });
  log(place, thread, beat(KIND.message, { ...message, turn: 'turn-1' }));
  change(place, thread, {});
  // Copied before the agent answers. With a pace of 0 `answer` plays the turn until it ends or
  // asks, and the caller would get the session as it is after that.
  const answer = { ...thread };
  place.hub.agent.answer(place, thread, message.text);
  return answer;
}

export const startSession: Scene = function* (place, thread) {
  // Holds none of the words that `answerTo` looks for. With “delegate” in it, each new session
  // would start another.
  const text = 'Write the release note for this change.';
  const from = { thread_id: thread.id, title: thread.title };
  const started = branchOff(place, thread, 'started', 'The release note', { text, from });
  const to = { thread_id: started.id, title: started.title };
  yield* perform(place, thread, beat(KIND.sessionSent, { kind: 'start', to, text }));
};

/** Adds a card for a login of which the hub had heard nothing yet. */
function addLimitCard(place: Place, thread: Thread) {
  const { machine_id, provider } = thread;
  const account = loginOf(thread);
  const device = { machine_id, machine_name: machineName(place, machine_id), account, default: !account, online: true };
  const card: LimitsCard = { ...device, provider, label: '', email: '', resettable: false, limits: [] };
  // The caller gets the very object that is in the list, so what `hitLimit` sets on it counts for
  // the company.
  place.company.limitCards.push(card);
  return card;
}

/** The login is used up for two hours, for every session that has it. */
export const hitLimit: Scene = function* (place, thread) {
  const card = limitCardOf(place.company, thread) ?? addLimitCard(place, thread);
  card.limited_until = new Date(place.hub.now().getTime() + LIMIT_MS).toISOString();
  // Only the first limit is filled up: 40 and 12 percent become 100 and 12. A new card has none,
  // and gets a `five_hour` limit at 100.
  const [first = { kind: 'five_hour' }, ...others] = card.limits;
  card.limits = [{ ...first, percent: 100, resets_at: card.limited_until }, ...others];
  // The scene logs the end of the turn and sets the state itself, because "stop" makes `playTurns`
  // return before it does either.
  yield* perform(place, thread, beat(KIND.turnDone, { ok: false, text: 'The plan’s limit is reached.' }));
  // Stays until the agent begins its next turn in this session, where `#begin` deletes it.
  place.company.limitWaits.set(thread.id, true);
  change(place, thread, { state: 'idle', unread: true });
  pass(place, thread, beat('limit_wait', {}));
  return 'stop';
};

/** The program on the session's computer restarts, and the turn goes on a little later. */
export const restart: Scene = function* (place, thread) {
  const device = machineName(place, thread.machine_id);
  log(place, thread, beat(KIND.exited, {}));
  // The session shows as idle, but its turn is still in the agent's map, waiting on the `yield`
  // below. `Agent.stop` in this time ends it for good.
  change(place, thread, { state: 'idle', continue_at: place.hub.now().toISOString(), continue_device: device });
  yield RESTART_WORDS;
  const data = { text: 'Go on.', turn: `turn-${thread.last_seq}`, by: 'orvane', reason: RESTART_REASON, device };
  // This message is only logged and not given to `answer`: the same generator goes on after it
  // with the rest of the turn.
  log(place, thread, beat(KIND.message, data));
  change(place, thread, { state: 'working', continue_at: undefined, continue_device: undefined });
};
