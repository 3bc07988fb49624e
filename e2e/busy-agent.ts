import { KIND } from '@/core/session/log/log-event';

import { log, pass } from '../local-hub/session-log';
import { say } from '../local-hub/turns';
import type { ServedHub } from './phone';
import { placeOf, threadOf } from './phone';

/** An agent that writes 50 events a second, every tenth of them a numbered one. Gives the function that stops it. */
export function keepWriting(served: ServedHub, id: string): () => void {
  const [place, thread] = [placeOf(served), threadOf(served, id)];
  let count = 0;
  const timer = setInterval(() => {
    if (++count % 10 === 0) log(place, thread, say('The tide is rising.'));
    else pass(place, thread, { kind: KIND.textDelta, data: { text: ' tide' } });
  }, 20);
  return () => clearInterval(timer);
}
