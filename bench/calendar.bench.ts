// The agenda in a browser, with 500 more events in its 30 days: scrolling at a sixth of the processor's speed.
import type { Browser } from '@playwright/test';

import type { ServedHub } from '../e2e/phone';
import { placeOf, signedInPage } from '../e2e/phone';
import { inBrowser, openSettled, scrolling } from './browser';

const EVENTS = 500;
/**
 * One start every 5,011,200 ms, about 83.5 minutes. The last one, at step 499, begins just under
 * 29 days from now and so stays inside the agenda's 30 days.
 */
const APART_MS = (29 * 24 * 3_600_000) / EVENTS;

async function agenda(browser: Browser, served: ServedHub) {
  const { events } = placeOf(served).company;
  const model = events.find(({ title }) => title === 'Dentist')!;
  const moment = (step: number) => new Date(Date.now() + step * APART_MS).toISOString();
  for (let n = 0; n < EVENTS; n++) {
    // Each visit lasts half a step, about 42 minutes, so no two of the added events overlap. A
    // copy keeps the model's other fields but needs an id of its own.
    events.push({ ...model, id: `visit-${n}`, title: `Visit to station ${n}`, start: moment(n), end: moment(n + 0.5) });
  }
  const page = await signedInPage(browser, served);
  await openSettled(page, '/calendar');
  return { scrolling: await scrolling(page, page.getByTestId('calendar-agenda')) };
}

export default { name: 'The agenda in a browser', run: () => inBrowser(agenda) };
