// Accounts in bad weather. Each run plays some minutes with a phone whose store and hub are slow, on which everything
// happens at once: people sign in and out, switch, add accounts and think better of it, while the hub ends their sessions.
// Nobody may get lost, and nobody's session may carry what is another's.
import { QueryObserver } from '@tanstack/react-query';
import { sessionToken } from 'local-hub/hub';
import { pass } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';
import { playStorms } from 'local-hub/testing/storms';

import { api, onSessionEnded } from '@/core/hub/client/api';
import { connection, setConnection } from '@/core/hub/client/connection';
import { subscribeConnection } from '@/core/hub/client/web-page/connection';
import { ACCOUNT_TOKEN_KEY, ACCOUNTS_KEY, DEFAULT_HUB, STORE_KEY } from '@/core/hub/client/settings';
import { meQuery } from '@/core/hub/people/queries';

import * as accounts from './accounts';

const RUNS = 300;
const STEPS = 25;
const PEOPLE = ['p-mara', 'p-jonas', 'p-ines', 'p-tom'];

let random = Math.random;
const pick = <Item>(items: Item[]) => items[Math.floor(random() * items.length)]!;

/** Sometimes a moment within the same task, sometimes a while. */
async function linger() {
  for (let turns = random() * 8; turns > 0; turns--) await undefined;
  if (random() < 0.3) await new Promise((resolve) => setTimeout(resolve, random() * 40));
}

const mockSecrets = new Map<string, string>();
const mockSlowly = async <Result>(operation: () => Result) => {
  await linger();
  const result = operation();
  checkPhone();
  return result;
};
jest.mock('@/platform/secure-store', () => ({
  readSecret: (key: string) => mockSlowly(() => mockSecrets.get(key) ?? null),
  writeSecret: (key: string, text: string) => mockSlowly(() => void mockSecrets.set(key, text)),
  deleteSecret: (key: string) => mockSlowly(() => void mockSecrets.delete(key)),
}));
jest.mock('@/platform/push-token', () => ({}));

const { hub, client } = testPhone();
const personOf = (token: string | null | undefined) => hub.session(token ?? undefined)?.personId;

/** What went wrong: most of it happens where nobody would hear an error. */
let faults: string[] = [];
/** The sessions that the phone has kept at some time. */
const everKept = new Set<string>();

/** The sessions with which the app could go on if it were killed now. */
function sessionsOnPhone(): string[] {
  const list = JSON.parse(mockSecrets.get(ACCOUNTS_KEY) ?? '[]') as { personId: string }[];
  const kept = list.map(({ personId }) => mockSecrets.get(ACCOUNT_TOKEN_KEY(personId)));
  return [JSON.parse(mockSecrets.get(STORE_KEY) ?? '{}').token, ...kept].filter(Boolean);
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
const { fetch } = hub;
hub.fetch = async (request) => {
  await linger();
  const author = request.headers.get(AUTHOR);
  const session = personOf(sessionToken(request));
  if (author && session && author !== session) faults.push(`a call of ${author} went out as ${session}`);
  const answer = await fetch.call(hub, request);
  if (answer.status === 409) faults.push(`a call as ${session} carried another account`);
  await linger();
  return answer;
};

function checkCache() {
  const me = client.getQueryData(meQuery.queryKey);
  const shown = personOf(connection().token);
  if (me && shown && me.person_id !== shown) faults.push(`${shown} saw what is ${me.person_id}’s`);
}

/** What the app does while somebody is signed in. Like everything that hangs on a screen, it hears of changes late. */
function startBridge() {
  let token: string | null = null;
  let stop = () => {};
  return subscribeConnection(() =>
    setTimeout(() => {
      if (token === connection().token) return;
      stop();
      token = connection().token;
      stop = token === null ? () => {} : follow(token);
    }, random() * 10),
  );
}

function follow(token: string) {
  const signedOut = () => void setTimeout(() => accounts.leaveEnded(client, token), random() * 10);
  const leave = hub.connect({ send() {}, close: signedOut }, token);
  if (!leave) signedOut();
  const me = new QueryObserver(client, meQuery);
  const forgetMe = me.subscribe(() => {
    // Read together, as a component does when it is drawn.
    const { data } = me.getOptimisticResult(client.defaultQueryOptions(meQuery));
    const from = connection();
    if (data) setTimeout(() => accounts.noteShown(data, from), random() * 10);
  });
  return () => {
    leave?.();
    forgetMe();
  };
}

/** A person has one session on this phone: signing in again ends the one before. */
function newSession() {
  const person = pick(PEOPLE);
  for (const { token, personId } of hub.sessions()) if (personId === person) hub.endSession(token);
  return hub.startSession(person).token;
}

const happenings = [
  () => accounts.switchAccount(client, pick(PEOPLE)),
  () => accounts.switchAccount(client, pick(PEOPLE)),
  () => accounts.addAccount(client),
  () => accounts.cancelAdding(client),
  () => accounts.signOutHere(client),
  () => accounts.enter(DEFAULT_HUB, newSession()).then(accounts.keepSignIn),
  () => accounts.enter(DEFAULT_HUB, newSession()).then(accounts.keepSignIn),
  () => accounts.enterBeside(client, DEFAULT_HUB, newSession()).then(accounts.keepSignIn),
  () => hub.endSession(pick([...sessionsOnPhone(), 'none'])),
  ...Array<() => void>(4).fill(() => {
    const me = client.getQueryData(meQuery.queryKey);
    if (me) void api.GET('/members', { headers: { [AUTHOR]: me.person_id } }).catch(() => {});
  }),
];

test('nobody gets lost, and nobody’s session carries what is another’s', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask', 'performance'] });
  onSessionEnded((token) => void accounts.leaveEnded(client, token));
  const stopBridge = startBridge();
  setConnection({ hub: DEFAULT_HUB, token: null });

  await playStorms(RUNS, async (next) => {
    random = next;
    faults = [];
    for (const { token } of hub.sessions()) hub.endSession(token);
    for (let step = 0; step < STEPS; step++) {
      void Promise.resolve(pick(happenings)()).catch(() => {});
      await pass(random() * 40);
      checkCache();
    }
    await pass(60_000);
    checkPhone();
    checkCache();
    expect(faults).toEqual([]);
    const { token } = connection();
    const sessions = sessionsOnPhone();
    // While an account is being added, the app would start with the one before it.
    if (token !== null) expect(sessions).toEqual([token, ...sessions.slice(1).filter((other) => other !== token)]);
    const over = accounts.signOutEverywhere(client);
    await pass(60_000);
    await over;
    expect(sessionsOnPhone()).toEqual([]);
  });
  stopBridge();
}, 600_000);
