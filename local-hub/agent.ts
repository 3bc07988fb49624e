// The scripted agent behind every session of the local hub. It thinks, keeps a to-do list, uses tools and writes an
// answer. The words of a message choose what else happens:
//
//   "which" or "ask"       it asks a question
//   "plan"                 it proposes a plan, as it always does in plan mode
//   "push" or "publish"    it asks for permission
//   "fail"                 it stops with an error
import type { ThreadAnswerBody } from '@/core/hub/threads/records';
import { KIND } from '@/core/session/log-event';
import type { Thread } from '@/core/session/thread';
import { textOf } from '@/lib/wire-data';

import type { Work } from './sample/work';
import { contextOf, nextPromptsOf, planLimits } from './session-facts';
import type { Place } from './session-log';
import { change, log, pass } from './session-log';
import type { Beat } from './turns';
import { ask, endTurn, permission, say, workBeats } from './turns';

/** How long a step takes, in streamed words. */
const TOOL_WORDS = 12;

/** Gives how many words to wait, or "answer" when the person is asked. */
type Steps = Generator<number | 'answer', void, ThreadAnswerBody | undefined>;

interface Turn {
  inbox: Inbox;
  steps: Steps;
  timer?: ReturnType<typeof setTimeout>;
}

/** What came for the agent and is not yet read. */
interface Inbox {
  messages: string[];
  /** The ids of messages that were given to it in the middle of the turn. */
  steers: string[];
}

export class Agent {
  /** How long a streamed word takes, in ms. With 0 a turn runs at once and leaves no timer behind. */
  pace = 0;
  readonly #turns = new Map<Thread, Turn>();

  /** Answers a message now, or at the end of the running turn. */
  answer(place: Place, thread: Thread, text: string) {
    const running = this.#turns.get(thread);
    if (running) {
      running.inbox.messages.push(text);
      return;
    }
    const inbox = { messages: [text], steers: [] };
    this.#turns.set(thread, { inbox, steps: playTurns(place, thread, inbox) });
    this.#goOn(thread);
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
  answered(place: Place, thread: Thread, answer: ThreadAnswerBody) {
    if (this.#turns.has(thread)) return this.#goOn(thread, answer);
    // A question of the sample data has no turn yet.
    const asked = place.company.logs.get(thread.id).findLast(({ kind }) => kind === KIND.message);
    this.answer(place, thread, textOf(asked?.data.text));
  }

  stop(thread: Thread) {
    clearTimeout(this.#turns.get(thread)?.timer);
    this.#turns.delete(thread);
  }

  #goOn(thread: Thread, answer?: ThreadAnswerBody) {
    const turn = this.#turns.get(thread);
    if (!turn) return;
    let step = turn.steps.next(answer);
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
  if (thread.state === 'waiting') yield* hearAnswer(place, thread);
  if (thread.state === 'starting') {
    yield TOOL_WORDS;
    log(place, thread, { kind: KIND.started, data: { model: thread.model || 'claude-opus-5-5' } });
    change(place, thread, { state: 'working', title: thread.title || titleOf(messages[0] ?? '') });
  }
  for (let text = messages.shift(); text !== undefined; text = messages.shift()) {
    const turn = `turn-${thread.last_seq}`;
    for (const beat of answerTo(text, thread, turn)) {
      yield* stream(place, thread, beat);
      log(place, thread, beat);
      steers.splice(0).forEach((steer) => confirmSteer(place, thread, steer));
      if (beat.kind === KIND.error) return change(place, thread, { state: 'failed', unread: true });
      if (beat.kind !== KIND.permission) continue;
      change(place, thread, { state: 'waiting', unread: true });
      yield* hearAnswer(place, thread);
    }
    const end = endTurn(30_000 + thread.last_seq);
    log(place, thread, messages.length > 0 ? { ...end, data: { ...end.data, more: true } } : end);
  }
  change(place, thread, { state: 'idle', unread: true });
  pass(place, thread, { kind: 'context', data: { context: contextOf(place.company.logs.get(thread.id)) } });
  pass(place, thread, { kind: KIND.limits, data: { plan_limits: planLimits(place.hub.now()) } });
  pass(place, thread, { kind: 'next_prompts', data: { ...nextPromptsOf(thread) } });
}

function* hearAnswer(place: Place, thread: Thread): Steps {
  const answer = yield 'answer';
  const thanks = say(answer?.allow ? 'Thanks, that settles it.' : 'All right, I leave that out.');
  yield* stream(place, thread, thanks);
  log(place, thread, thanks);
}

export const confirmSteer = (place: Place, thread: Thread, steer: string) =>
  log(place, thread, { kind: KIND.steered, data: { request_id: steer, ok: true } });

/** What can be seen of an event before it is there: its words one by one, or a tool at work. */
function* stream(place: Place, thread: Thread, { kind, data }: Beat): Generator<number> {
  const passing = kind === KIND.text ? KIND.textDelta : kind === KIND.reasoning ? KIND.thinking : undefined;
  if (!passing) {
    yield TOOL_WORDS;
    return;
  }
  for (const word of String(data.text).match(/\s*\S+/g) ?? []) {
    pass(place, thread, { kind: passing, data: { text: word } });
    yield 1;
  }
}

function answerTo(text: string, thread: Thread, turn: string): Beat[] {
  const has = (words: RegExp) => words.test(text);
  const short = titleOf(text);
  const work: Work = {
    title: short,
    ask: text,
    thought: `They want “${short}”. I look at what is there before I change anything.`,
    reads: [
      { path: 'README.md', text: '# How this is built\n\nEach folder has one job. Tests stand beside the code.' },
    ],
    edit: { path: 'CHANGES.md', from: '# Changes\n', to: `# Changes\n\n- ${short}\n` },
    runs: [
      {
        command: 'make test',
        description: 'Run the tests',
        output: `${180 + (thread.last_seq % 60)} tests, 0 failures`,
      },
    ],
    reply: '',
  };
  const beats = workBeats(work, turn, thread.repos[0]?.path ?? thread.work_dir);
  if (has(/\bfail/i)) {
    return [...beats.slice(0, 3), { kind: KIND.error, data: { text: 'The agent stopped: it was told to fail.' } }];
  }
  return [
    ...beats,
    ...(has(/\b(which|ask)\b/i) ? [ask(`${turn}-ask`, [WHICH_WAY])] : []),
    ...(has(/\bplan\b/i) || thread.mode === 'plan'
      ? [permission(`${turn}-plan`, 'ExitPlanMode', { plan: planFor(short) })]
      : []),
    ...(has(/\b(push|publish)\b/i)
      ? [permission(`${turn}-push`, 'Bash', { command: 'git push origin HEAD' }, 'git push')]
      : []),
    say(REPLIES[thread.last_seq % REPLIES.length]?.(short) ?? ''),
  ];
}

const WHICH_WAY = {
  header: 'The way',
  question: 'Which way shall I go?',
  options: [
    { label: 'The short one', description: 'Done today. The old gauges stay as they are.' },
    { label: 'The thorough one', description: 'Two days. All gauges behave alike afterwards.' },
  ],
};

const planFor = (short: string) =>
  `# ${short}\n\n1. Read how it works today.\n2. Change one place and keep its interface.\n3. Run the tests.\n\nNothing else changes.`;

const REPLIES: ((short: string) => string)[] = [
  (short) =>
    `That is done: **${short}**\n\n- I read how it is built.\n- The change is in \`CHANGES.md\`.\n- All tests pass.`,
  (short) =>
    `I went through it step by step.\n\n> ${short}\n\nIt took one change, and the tests agree. Shall I commit it?`,
  () =>
    'Done. It was smaller than it looked:\n\n```sh\nmake test\n```\n\nruns without a failure. I have not committed anything yet.',
];

/** The first words of a message, as the name of what it asks for. */
export function titleOf(text: string) {
  const line = text.trim().split('\n')[0] ?? '';
  return line.length > 60 ? `${line.slice(0, 59).trimEnd()}…` : line;
}
