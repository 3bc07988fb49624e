import type { QueryClient } from '@tanstack/react-query';

import { applyThreadEvents } from '@/core/hub/threads/live-events';
import type { LiveEvent } from '@/core/session/log-event';
import { KIND } from '@/core/session/log-event';

/** Twelve times a second still reads as writing. */
const TOGETHER_MS = 80;

const WORDS = new Set<string>([KIND.textDelta, KIND.thinking]);

/**
 * Gives a function that applies the events of sessions. An agent writes faster than a phone can draw each word for
 * itself: words wait for those that follow them. Anything else is applied at once, with the words before it.
 */
export function steadyEvents(client: QueryClient) {
  let waiting: LiveEvent[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;

  function apply() {
    clearTimeout(timer);
    timer = undefined;
    const events = waiting;
    waiting = [];
    applyThreadEvents(client, events);
  }

  return (event: LiveEvent) => {
    waiting.push(event);
    if (WORDS.has(event.kind)) timer ??= setTimeout(apply, TOGETHER_MS);
    else apply();
  };
}
