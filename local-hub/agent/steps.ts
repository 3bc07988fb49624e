// The agent's work is written as generators: they give how long to wait before it goes on, and the `Agent` does the waiting.
import { KIND } from '@/core/session/log/log-event';
import type { Thread } from '@/core/session/thread';

import type { Place } from '../session-log';
import { change, log, pass } from '../session-log';
import type { Beat } from '../turns';
import { beat, say } from '../turns';

/** How long a step takes, in streamed words. */
export const TOOL_WORDS = 12;

/** Gives how many words to wait, or "answer" when the person is asked; it then hears whether they agreed. */
export type Steps<Result = void> = Generator<number | 'answer', Result, boolean | undefined>;

/** Something that changes the hub, and not only the log. "stop" ends the turn there. */
export type Scene = (place: Place, thread: Thread) => Steps<'stop' | void>;

/** Logs an event after showing what can be seen of it before: its words one by one, or a tool at work. */
export function* perform(place: Place, thread: Thread, step: Beat): Steps {
  const { kind, data } = step;
  const passing = kind === KIND.text ? KIND.textDelta : kind === KIND.reasoning ? KIND.thinking : undefined;
  if (passing && !data.parent) {
    for (const word of String(data.text).match(/\s*\S+/g) ?? []) {
      pass(place, thread, beat(passing, { text: word }));
      yield 1;
    }
  } else {
    yield TOOL_WORDS;
  }
  log(place, thread, step);
  if (kind === KIND.toolCall && data.parent) {
    const task = { tool_id: data.parent, description: 'Looking through the code', last_tool: data.tool, tokens: 5200 };
    pass(place, thread, beat(KIND.taskProgress, { task }));
  }
}

export function* awaitAnswer(place: Place, thread: Thread): Steps {
  if (thread.state !== 'waiting') change(place, thread, { state: 'waiting', unread: true });
  yield* acknowledge(yield 'answer')(place, thread);
}

export const acknowledge = (agreed?: boolean) => (place: Place, thread: Thread) =>
  perform(place, thread, say(agreed ? 'Thanks, that settles it.' : 'All right, I leave that out.'));

/** The events after which the agent waits for the person. */
export const asksPerson = ({ kind }: Beat) =>
  kind === KIND.permission || kind === KIND.secretRequest || kind === KIND.secretsConsent;
