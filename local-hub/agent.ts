// The scripted agent behind every session of the local hub. It thinks, keeps a to-do list, uses tools and writes an
// answer. The words in a message's first line choose what else happens:
//
//   "which" or "ask"       it asks a question
//   "plan"                 it proposes a plan, as it always does in plan mode
//   "push" or "publish"    it asks for permission
//   "secret"               it asks for a secret
//   "consent"              it asks to be let into another project
//   "merge"                it asks to merge a pull request on GitHub
//   "move over"            it asks to go on on another computer
//   "helper"               it asks a helper
//   "delegate"             it starts another session
//   "as a page"            it shows a page and publishes it
//   "restart"              its computer restarts in the middle of the turn
//   "hit the limit"        the plan's limit stops it
//   "fail"                 it stops with an error
import { KIND } from '@/core/session/log/log-event';
import type { Thread } from '@/core/session/thread';
import { textOf } from '@/lib/wire-data';

import { answerTo } from './agent/script';
import type { Scene, Steps } from './agent/steps';
import { acknowledge, asksPerson, awaitAnswer, perform, TOOL_WORDS } from './agent/steps';
import { contextOf, nextPromptsOf, planLimits } from './session-facts';
import type { Place } from './session-log';
import { change, log, pass } from './session-log';
import { beat, endTurn } from './turns';

interface Turn {
  inbox: Inbox;
  steps: Steps;
  timer?: ReturnType<typeof setTimeout>;
}

/** What has come for the agent, and has not been read yet. */
interface Inbox {
  /** Messages, and scenes to play between two turns. */
  messages: (string | Scene)[];
  /** The ids of messages that were given to it in the middle of the turn. */
  steers: string[];
}

export class Agent {
  /** How long a streamed word takes, in ms. With 0 a turn runs at once and leaves no timer behind. */
  pace = 0;
  readonly #turns = new Map<Thread, Turn>();

  /** Answers a message, or plays a scene: now, or at the end of the running turn. */
  answer(place: Place, thread: Thread, text: string | Scene) {
    const running = this.#turns.get(thread);
    if (running) running.inbox.messages.push(text);
    else this.#begin(place, thread, [text]);
  }

  /** Hands over a message in the middle of a turn. The agent reads it at its next step. */
  steer(place: Place, thread: Thread, steer: string, text: string) {
    // The turns of the sample data stand still until someone speaks to them.
    if (!this.#turns.has(thread) && thread.state === 'working') this.answer(place, thread, text);
    const turn = this.#turns.get(thread);
    if (turn) turn.inbox.steers.push(steer);
    else confirmSteer(place, thread, steer);
  }

  /** Goes on after the person has answered. */
  answered(place: Place, thread: Thread, agreed: boolean) {
    if (this.#turns.has(thread)) return this.#goOn(thread, agreed);
    // A question of the sample data has no turn yet.
    const asked = place.company.logs.get(thread.id).findLast(({ kind }) => kind === KIND.message);
    this.#begin(place, thread, [acknowledge(agreed), textOf(asked?.data.text)]);
  }

  stop(thread: Thread) {
    clearTimeout(this.#turns.get(thread)?.timer);
    this.#turns.delete(thread);
  }

  #begin(place: Place, thread: Thread, messages: Inbox['messages']) {
    place.company.limitWaits.delete(thread.id);
    const inbox = { messages, steers: [] };
    this.#turns.set(thread, { inbox, steps: playTurns(place, thread, inbox) });
    this.#goOn(thread);
  }

  #goOn(thread: Thread, agreed?: boolean) {
    const turn = this.#turns.get(thread);
    if (!turn) return;
    let step = turn.steps.next(agreed);
    while (!step.done && step.value !== 'answer') {
      if (this.pace > 0) {
        turn.timer = setTimeout(() => this.#goOn(thread), step.value * this.pace);
        return;
      }
      step = turn.steps.next();
    }
    if (step.done) this.#turns.delete(thread);
  }
}

function* playTurns(place: Place, thread: Thread, { messages, steers }: Inbox): Steps {
  // The sample data has sessions that already wait for an answer.
  if (thread.state === 'waiting') yield* awaitAnswer(place, thread);
  if (thread.state === 'starting') {
    yield TOOL_WORDS;
    log(place, thread, beat(KIND.started, { model: thread.model || 'claude-opus-5-5' }));
    change(place, thread, { state: 'working', title: thread.title || titleOf(textOf(messages[0])) });
  }
  for (let next = messages.shift(); next !== undefined; next = messages.shift()) {
    if (typeof next !== 'string') {
      yield* next(place, thread);
      continue;
    }
    for (const step of answerTo(next, titleOf(next), thread, `turn-${thread.last_seq}`)) {
      if (typeof step === 'function') {
        if ((yield* step(place, thread)) === 'stop') return;
        continue;
      }
      yield* perform(place, thread, step);
      steers.splice(0).forEach((steer) => confirmSteer(place, thread, steer));
      if (step.kind === KIND.error) return change(place, thread, { state: 'failed', unread: true });
      if (asksPerson(step)) yield* awaitAnswer(place, thread);
    }
    const end = endTurn(30_000 + thread.last_seq);
    log(place, thread, typeof messages[0] === 'string' ? { ...end, data: { ...end.data, more: true } } : end);
  }
  change(place, thread, { state: 'idle', unread: true });
  pass(place, thread, beat('context', { context: contextOf(place.company.logs.get(thread.id)) }));
  pass(place, thread, beat(KIND.limits, { plan_limits: planLimits(place.hub.now()) }));
  pass(place, thread, beat('next_prompts', { ...nextPromptsOf(thread) }));
}

export const confirmSteer = (place: Place, thread: Thread, steer: string) =>
  log(place, thread, beat(KIND.steered, { request_id: steer, ok: true }));

/** The first words of a message, as the name of what it asks for. */
export function titleOf(text: string) {
  const line = text.trim().split('\n')[0] ?? '';
  return line.length > 60 ? `${line.slice(0, 59).trimEnd()}…` : line;
}
