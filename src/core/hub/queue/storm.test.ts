// The queue in bad weather. Each run plays some minutes with a phone: messages are queued and sent while answers come late, get
// lost or are refusals, sockets close, the hub restarts, the disk is full, people stop the agent, sign out and in, change
// account and company, and the app is killed and started again. In the end every message is in its session's log exactly
// once or still waits, in order.
import { createHub } from 'local-hub/create-hub';
import type { Fault } from 'local-hub/faults';
import { plainThread } from 'local-hub/sample/sessions';
import { change, log } from 'local-hub/session-log';
import { disk, files, secrets, startLife } from 'local-hub/testing/app-lives';
import { done, pass } from 'local-hub/testing/clock';
import { connectInProcess } from 'local-hub/testing/in-process';
import { playStorms } from 'local-hub/testing/storms';

import { CHANGE_DEADLINE_MS } from '@/core/hub/client/send';
import { KIND } from '@/core/session/log/log-event';
import { nextToSend } from '@/core/session/send-queue';
import { textOf } from '@/lib/wire-data';

import { parseStoredQueues } from './queue-file';

const RUNS = 250;
const STEPS = 12;
const NEVER_MS = 86_400_000;
const PEOPLE = ['p-mara', 'p-jonas'];

// The platform's own is many times faster than the one that the phone brings along.
globalThis.URL = jest.requireActual('node:url').URL;

const hub = createHub();
connectInProcess(hub);
globalThis.fetch = (request) => hub.fetch(request as Request);

// An agent of few words: it answers after a while, and its turn is over.
jest.spyOn(hub.agent, 'answer').mockImplementation((place, thread) => {
  setTimeout(() => {
    log(place, thread, { kind: KIND.turnDone, data: { ok: true } });
    change(place, thread, { state: 'idle' });
  }, 2000);
});
jest.spyOn(hub.agent, 'steer').mockImplementation((place, thread, request_id) => {
  log(place, thread, { kind: KIND.steered, data: { request_id, ok: true } });
});

const queuesIn = (text = '{}') => parseStoredQueues(JSON.parse(text));
const queuesOf = (person: string) => queuesIn(files.get(`orvane-queues-${person}.json`));
const reads = jest.spyOn(files, 'get');
/** A message that was on its way when the app read the queues again may have arrived. It lets others pass. */
const wasHeld = (text: string) =>
  reads.mock.results
    .flatMap(({ value }) => Object.values(queuesIn(value)).flat())
    .some((item) => item.text === text && item.held);

interface Message {
  text: string;
  session: string;
  person: string;
  direct: boolean;
  /** Nobody has told the person whether it went. */
  unsure: boolean;
  inBoxOf?: Life;
}
type Life = Awaited<ReturnType<typeof startLife>>;

let run = 0;

async function storm(random: () => number) {
  const pick = <Item>(items: Item[]) => items[Math.floor(random() * items.length)]!;
  // A run must not depend on those before it, or its seed alone would not play it again.
  run += 1;
  for (const { token } of hub.sessions()) hub.endSession(token);
  for (const company of hub.companies) company.threads.length = 0;
  jest.clearAllTimers();
  files.clear();
  secrets.clear();
  disk.full = false;
  reads.mockClear();
  const sessions = hub.companies.flatMap((company) =>
    [1, 2].map((number) => {
      const thread = plainThread(`storm-${run}-${company.id}-${number}`, { state: 'idle', machine_id: 'm' });
      company.threads.push(thread);
      return { company, thread, id: thread.id };
    }),
  );

  /** The text of each message is a number that counts up. Some messages repeat an earlier one. */
  const written: Message[] = [];
  let app = await done(startLife());
  /** Whom and which company the hub has named to the app. Only then does it open a session's screen. */
  let known = { token: app.token(), person: '', company: '' };

  const signIn = (person: string) => app.signIn(hub.startSession(person).token);

  function write(direct = false) {
    const { token, person, company } = known;
    if (!person || token !== app.token()) return;
    const session = pick(sessions.filter((each) => each.company.id === company)).id;
    const mine = written.filter((message) => message.person === person && message.session === session);
    const last = mine.at(-1);
    const text = (random() < 0.3 && last?.text) || String(written.length);
    const message = { text, session, person, direct, unsure: direct };
    // A box holds one message until it has gone.
    if (direct) return mine.some(({ inBoxOf }) => inBoxOf === app) || void sendNow(message).catch(() => {});
    // A full phone says so, and the words stay in their box.
    app.queue(session, text);
    written.push(message);
  }

  /** Presses the key again until the message has gone. Whoever leaves before that may never know. */
  async function sendNow(message: Message) {
    written.push(message);
    message.inBoxOf = app;
    const [life, token, company] = [app, app.token(), hub.session(app.token()!)?.companyId];
    while (app === life && app.token() === token && hub.session(token!)?.companyId === company) {
      message.unsure = await life.send(message.session, message.text).then(
        () => false,
        () => true,
      );
      if (!message.unsure) break;
      await new Promise((resolve) => setTimeout(resolve, 5000));
    }
    message.inBoxOf = undefined;
  }

  function badWeather(call: string): Fault | undefined {
    if (random() < 0.6) return undefined;
    const delay = random() < 0.5 ? random() * 3000 : 0;
    return {
      delay,
      ...pick<Fault>([
        {},
        { late: 2000 },
        { lose: 'request' },
        { lose: 'answer' },
        { status: 503 },
        { status: 429 },
        { status: call.startsWith('GET') ? 503 : 409 },
        { statusAfter: 504 },
        { late: NEVER_MS },
      ]),
    };
  }

  const happenings = [
    ...Array<() => void>(9).fill(() => write()),
    ...Array<() => void>(3).fill(() => write(true)),
    ...Array<() => unknown>(3).fill(() => app.steerNext(written.at(-1)?.session ?? '')),
    ...Array<() => unknown>(2).fill(() => app.stop(written.at(-1)?.session ?? '')),
    () => app.goOn(written.at(-1)?.session ?? ''),
    () => (disk.full = true),
    () => (disk.full = false),
    () => hub.faults.follow(badWeather),
    () => hub.faults.clear(),
    () => hub.dropSockets(),
    () => hub.restart(random() * 5000),
    () => app.signOut(),
    () => hub.endSession(app.token() ?? ''),
    () => app.addAccount(),
    () => app.switchAccount(pick(PEOPLE)),
    () => app.switchCompany(pick(hub.companies).id),
  ];

  await done(signIn(pick(PEOPLE)));
  await pass(random() * 100);
  if (random() < 0.7) hub.faults.follow(badWeather);
  for (let step = 0; step < STEPS; step++) {
    if (random() < 0.07) {
      app.kill();
      app = await done(startLife());
      known = { token: null, person: '', company: '' };
    }
    const [person, company] = [app.me(), app.company()];
    if (person && company) known = { token: app.token(), person, company };
    const happens = app.token() === null ? () => signIn(pick(PEOPLE)) : pick<() => unknown>(happenings);
    void (async () => happens())().catch(() => {});
    await pass(random() * 1500);
  }

  // Fair weather. With a new socket, the queues of whoever is shown move by themselves as far as the first refusal.
  hub.faults.clear();
  disk.full = false;
  await pass(CHANGE_DEADLINE_MS + 20_000);
  hub.dropSockets();
  await pass(60_000);
  const shown = hub.session(app.token() ?? undefined);
  for (const { company, id } of sessions) {
    const next = company.id === shown?.companyId && nextToSend(queuesOf(shown.personId)[id]);
    if (next) expect(next).toHaveProperty('refusedAt');
  }

  // Everyone comes back to every company, and every session has something else to do first.
  for (const person of PEOPLE) {
    while (await done(app.signOut()));
    await done(signIn(person));
    for (const company of hub.companies) {
      const left = sessions.filter((each) => each.company === company && queuesOf(person)[each.id]);
      if (left.length === 0) continue;
      await done(app.switchCompany(company.id));
      await pass(1000);
      for (const { id, thread } of left) {
        app.goOn(id);
        log({ hub, company }, thread, { kind: KIND.message, data: { text: 'from elsewhere' } });
        change({ hub, company }, thread, { state: 'working' });
        hub.agent.answer({ hub, company }, thread, '');
      }
      await pass(60_000);
    }
  }
  app.kill();

  for (const person of PEOPLE) {
    for (const { company, id } of sessions) {
      const mine = written.filter((message) => message.person === person && message.session === id);
      const arrived = company.logs
        .get(id)
        .filter(({ kind, data }) => kind === KIND.message && data.sender_id === `${company.id}-${person.slice(2)}`)
        .map(({ data }) => textOf(data.text));
      const queue = queuesOf(person)[id] ?? [];
      const waiting = queue.map(({ text }) => text);
      const there = [...arrived, ...waiting];
      const expected = mine.filter(({ unsure }) => !unsure).map(({ text }) => text);
      for (const { text, unsure } of mine)
        if (unsure && count(there, text) > count(expected, text)) expected.push(text);
      expect(inOrder(there)).toEqual(inOrder(expected));
      const inTurn = arrived.filter((text) => !wasHeld(text) && !mine.some((one) => one.direct && one.text === text));
      expect([inTurn, waiting]).toEqual([inOrder(inTurn), inOrder(waiting)]);
      // Nothing is left but what only a person can decide about.
      expect(queue.filter(({ held }) => !held)).toEqual([]);
    }
  }
}

const count = (texts: string[], text: string) => texts.filter((each) => each === text).length;
const inOrder = (texts: string[]) => texts.toSorted((a, b) => Number(a) - Number(b));

test('every message arrives once or waits, in order', async () => {
  (globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean }).IS_REACT_ACT_ENVIRONMENT = false;
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask', 'performance'] });
  await playStorms(RUNS, storm);
}, 600_000);
