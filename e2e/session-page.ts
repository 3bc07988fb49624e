// The session screen as its tests handle it, and its session as the hub has it.
import type { Page } from '@playwright/test';

import { KIND } from '@/core/session/log/log-event';
import type { Thread } from '@/core/session/thread';

import { change, log, pass } from '../local-hub/session-log';
import type { Beat } from '../local-hub/turns';
import type { ServedHub } from './phone';
import { placeOf, threadOf } from './phone';

export function sessionOn(served: ServedHub, id: string) {
  const [place, thread] = [placeOf(served), threadOf(served, id)];
  const events = place.company.logs.get(id);
  const before = events.length;
  return {
    thread,
    events,
    route: `/session/${id}`,
    log: (...beats: Beat[]) => beats.forEach((beat) => log(place, thread, beat)),
    stream: (text: string) => pass(place, thread, { kind: KIND.textDelta, data: { text } }),
    change: (fields: Partial<Thread>) => change(place, thread, fields),
    /** The data of the events of one kind that have come since. */
    got: (kind: string) => events.slice(before).flatMap((event) => (event.kind === kind ? [event.data] : [])),
  };
}

export const boxOf = (page: Page) => page.getByTestId('composer-input');

export async function send(page: Page, text: string) {
  await boxOf(page).fill(text);
  await page.getByTestId('composer-send').click();
}
