import type { QueryClient } from '@tanstack/react-query';

import { applyThreadEvents } from '@/core/hub/threads/live-events';
import type { LiveEvent } from '@/core/session/log/log-event';
import { KIND, parentOf } from '@/core/session/log/log-event';

/** Words that come twelve times a second still look like writing. */
const WORDS_MS = 80;
const WORDS = new Set<string>([KIND.textDelta, KIND.thinking]);

/** Agents can do very much in a short time, and a new row costs many times as much as a word. */
const WORK_MS = 500;
const WORK = new Set<string>([
  KIND.text,
  KIND.reasoning,
  KIND.toolCall,
  KIND.toolResult,
  KIND.progress,
  KIND.taskProgress,
]);

/**
 * Gives a function that applies the events of sessions. An agent writes faster than a phone can draw each word. So
 * words wait for those that follow them, and so does work that comes soon after other work. Anything else is applied at
 * once, together with what has waited.
 */
export function steadyEvents(client: QueryClient) {
  let waiting: LiveEvent[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;
  let nextWork = 0;

  function apply() {
    clearTimeout(timer);
    timer = undefined;
    const events = waiting;
    waiting = [];
    if (events.some(({ kind }) => WORK.has(kind))) nextWork = performance.now() + WORK_MS;
    applyThreadEvents(client, events);
  }

  return (event: LiveEvent) => {
    // A reply holds all its words, so the waiting ones are dropped. If the log were read in between, they could be
    // written under it.
    if (event.kind === KIND.text && !parentOf(event)) {
      waiting = waiting.filter(({ thread_id, kind }) => thread_id !== event.thread_id || !WORDS.has(kind));
    }
    waiting.push(event);
    if (WORDS.has(event.kind)) {
      timer ??= setTimeout(apply, WORDS_MS);
      return;
    }
    const wait = WORK.has(event.kind) ? nextWork - performance.now() : 0;
    clearTimeout(timer);
    if (wait > 0) timer = setTimeout(apply, wait);
    else apply();
  };
}
