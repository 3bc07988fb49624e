// Accounts in bad weather. Each run plays some minutes with a phone whose store and hub are slow, on which everything
// happens at once: people sign in and out, switch, add accounts and think better of it, while the hub ends their sessions,
// others answer 401 in its place, the store fails, and the app is killed and started again. Nobody may get lost, and
// nobody's session may carry what is another's.
import { createHub } from 'local-hub/create-hub';
import { sessionToken } from 'local-hub/hub';
import { errorAnswer, HubError } from 'local-hub/hub-error';
import { secrets, secureStore, startLife } from 'local-hub/testing/app-lives';
import { done, pass } from 'local-hub/testing/clock';
import { connectInProcess } from 'local-hub/testing/in-process';
import { playStorms } from 'local-hub/testing/storms';

import { ACCOUNT_TOKEN_KEY, ACCOUNTS_KEY, STORE_KEY } from '@/core/hub/client/settings';

const RUNS = 200;
const STEPS = 25;
const PEOPLE = ['p-mara', 'p-jonas', 'p-ines', 'p-tom'];

// The platform's own is many times faster than the one that the phone brings along.
globalThis.URL = jest.requireActual('node:url').URL;

const hub = createHub();
connectInProcess(hub);

let random = Math.random;
const pick = <Item>(items: Item[]) => items[Math.floor(random() * items.length)]!;

/** Waits: sometimes only within the same task, sometimes for a while. */
async function linger() {
  for (let turns = random() * 8; turns > 0; turns--) await undefined;
  if (random() < 0.3) await new Promise((resolve) => setTimeout(resolve, random() * 40));
}

let weather = { storeFails: false, strangersAnswer: false };

secureStore.meets = async () => {
  await linger();
  checkPhone();
  if (weather.storeFails && random() < 0.5) throw new Error('The keystore is not available');
};

const personOf = (token: string | null | undefined) => hub.session(token ?? undefined)?.personId;

/** Everything that went wrong. Most of it happens where a thrown error would be heard by nobody. */
let faults: string[] = [];
/** The sessions that the phone has kept at some time. */
const everKept = new Set<string>();

/** The sessions with which the app could go on if it were killed now. */
function sessionsOnPhone(): string[] {
  const list = JSON.parse(secrets.get(ACCOUNTS_KEY) ?? '[]') as { personId: string }[];
  const kept = list.map(({ personId }) => secrets.get(ACCOUNT_TOKEN_KEY(personId)));
  return [JSON.parse(secrets.get(STORE_KEY) ?? '{}').token, ...kept].filter(Boolean);
}

function checkPhone() {
  const sessions = sessionsOnPhone();
  for (const token of sessions) everKept.add(token);
  for (const { token, personId } of hub.sessions()) {
    if (everKept.has(token) && !sessions.includes(token)) faults.push(`${personId} got lost`);
  }
}

/** Each call names the person for whom it was made. */
const AUTHOR = 'X-Author';
globalThis.fetch = async (input) => {
  const request = input as Request;
  await linger();
  const author = request.headers.get(AUTHOR);
  const session = personOf(sessionToken(request));
  if (author && session && author !== session) faults.push(`a call of ${author} went out as ${session}`);
  const answer = foreignAnswer(request) ?? (await hub.fetch(request));
  if (answer.status === 409) faults.push(`a call as ${session} carried another account`);
  await linger();
  return answer;
};

/** A 401 that ends no session: from a gateway on the way, or from a call that has a reason of its own. */
function foreignAnswer({ url }: Request): Response | undefined {
  if (!weather.strangersAnswer || url.endsWith('/auth/logout') || random() < 0.7) return undefined;
  return url.endsWith('/me') || random() < 0.5
    ? new Response('Sign in to this network', { status: 401 })
    : errorAnswer(new HubError(401, 'not_connected', 'Connect your account first.'));
}

/** A person has one session on this phone: signing in again ends the one before. */
function newSession() {
  const person = pick(PEOPLE);
  for (const { token, personId } of hub.sessions()) if (personId === person) hub.endSession(token);
  return hub.startSession(person).token;
}

async function storm(next: () => number) {
  random = next;
  faults = [];
  weather = { storeFails: false, strangersAnswer: false };
  for (const { token } of hub.sessions()) hub.endSession(token);
  jest.clearAllTimers();
  secrets.clear();
  everKept.clear();
  let app = await done(startLife());
  /** A sign-in that could not be read is replaced by the next one. Here people start the app again before that. */
  async function restart() {
    do {
      app.kill();
      app = await done(startLife());
    } while (app.signInUnreadable());
  }

  function checkCache() {
    const [me, shown] = [app.me(), personOf(app.token())];
    if (me && shown && me !== shown) faults.push(`${shown} saw what is ${me}’s`);
  }

  const happenings = [
    ...Array<() => unknown>(2).fill(() => app.switchAccount(pick(PEOPLE))),
    () => app.addAccount(),
    () => app.cancelAdding(),
    () => app.signOut(),
    ...Array<() => unknown>(2).fill(() => app.signIn(newSession())),
    () => app.signInBeside(newSession()),
    () => hub.endSession(pick([...sessionsOnPhone(), 'none'])),
    () => (weather.storeFails = !weather.storeFails),
    () => (weather.strangersAnswer = !weather.strangersAnswer),
    ...Array<() => unknown>(4).fill(() => {
      const me = app.me();
      return me && app.ask({ [AUTHOR]: me });
    }),
  ];
  for (let step = 0; step < STEPS; step++) {
    if (random() < 0.05) await restart();
    void (async () => pick(happenings)())().catch(() => {});
    await pass(random() * 40);
    checkCache();
  }

  weather = { storeFails: false, strangersAnswer: false };
  await pass(60_000);
  checkPhone();
  checkCache();
  expect(faults).toEqual([]);

  // The next start shows the same person. While an account is being added, it would show the one before it.
  const token = app.signInKept() ? app.token() : null;
  await restart();
  await pass(60_000);
  if (token !== null) expect(app.token()).toBe(token);
  const sessions = sessionsOnPhone();
  if (app.token() !== null)
    expect(sessions).toEqual([app.token(), ...sessions.slice(1).filter((other) => other !== app.token())]);
  await done(app.signOutEverywhere());
  expect(sessionsOnPhone()).toEqual([]);
  app.kill();
}

test('nobody gets lost, and nobody’s session carries what is another’s', async () => {
  (globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean }).IS_REACT_ACT_ENVIRONMENT = false;
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask', 'performance'] });
  await playStorms(RUNS, storm);
}, 600_000);
