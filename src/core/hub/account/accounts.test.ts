import { keepPreviousData, QueryObserver } from '@tanstack/react-query';
import { pass } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';

import { onSessionEnded } from '@/core/hub/client/api';
import { connection } from '@/core/hub/client/connection';
import { ACCOUNT_TOKEN_KEY, ACCOUNTS_KEY, DEFAULT_HUB, FAREWELLS_KEY, STORE_KEY } from '@/core/hub/client/settings';
import { meQuery } from '@/core/hub/people/queries';

import {
  addAccount,
  cancelAdding,
  enter,
  enterBeside,
  keepSignIn,
  leaveEnded,
  noteShown,
  signOutEverywhere,
  signOutHere,
  switchAccount,
} from './accounts';
import { keptAccounts, takingAccount } from './kept-accounts';
import { sendFarewells } from './open-calls';

const mockSecrets = new Map<string, string>();
/** Called before each write. It can take a while, or fail. */
let mockWriting: (key: string) => Promise<void> | void = () => {};
jest.mock('@/platform/secure-store', () => ({
  readSecret: async (key: string) => mockSecrets.get(key) ?? null,
  writeSecret: async (key: string, text: string) => {
    await mockWriting(key);
    mockSecrets.set(key, text);
  },
  deleteSecret: async (key: string) => {
    await mockWriting(key);
    mockSecrets.delete(key);
  },
}));
jest.mock('@/platform/push-token', () => ({}));

const { hub, client } = testPhone();
const personOf = (token: string | null | undefined) => hub.session(token ?? undefined)?.personId;
const shown = () => personOf(connection().token);
const kept = async () => (await keptAccounts()).map(({ personId }) => personId);

/** Everybody who would still be signed in if the app were killed now and started again. */
function onPhone() {
  const list = JSON.parse(mockSecrets.get(ACCOUNTS_KEY) ?? '[]') as { personId: string }[];
  const tokens = list.map(({ personId }) => mockSecrets.get(ACCOUNT_TOKEN_KEY(personId)));
  tokens.push(JSON.parse(mockSecrets.get(STORE_KEY) ?? '{}').token);
  return [...new Set(tokens.flatMap((token) => personOf(token) ?? []))].sort();
}

async function signInAs(personId: string) {
  await enter(DEFAULT_HUB, hub.startSession(personId).token);
  await keepSignIn();
  await noteShown(await client.fetchQuery(meQuery), connection());
}

const both = (one: Promise<unknown>, other: Promise<unknown>) => Promise.all([one, other]);

/** Ines is shown. Jonas and Mara are kept, in this order. */
beforeEach(async () => {
  mockWriting = () => {};
  hub.faults.clear();
  onSessionEnded((token) => void leaveEnded(client, token));
  await signOutEverywhere(client);
  await signInAs('p-jonas');
  await addAccount(client);
  await signInAs('p-mara');
  await addAccount(client);
  await signInAs('p-ines');
});

test('signing out shows the next account, however often the phone hears that the session is over', async () => {
  const token = connection().token!;
  hub.connect({ send() {}, close: () => void leaveEnded(client, token) }, token);
  hub.faults.follow((call) => {
    if (call === 'POST /auth/logout') void client.fetchQuery({ ...meQuery, staleTime: 0 }).catch(() => {});
    return undefined;
  });
  await expect(signOutHere(client)).resolves.toBe(true);
  expect(await kept()).toEqual(['p-mara']);
  expect(shown()).toBe('p-jonas');
  expect(onPhone()).toEqual(['p-jonas', 'p-mara']);
  expect(hub.sessions().some(({ personId }) => personId === 'p-ines')).toBe(false);
});

test('a silent hub holds up nobody who signs out', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'queueMicrotask', 'nextTick'] });
  hub.faults.on('', { delay: 60_000 });
  const token = connection().token!;
  void signOutHere(client);
  await pass(4000);
  expect(shown()).toBe('p-jonas');
  // If the app ends now, the next one tells the hub.
  expect(mockSecrets.get(FAREWELLS_KEY)).toContain(token);
  void signOutEverywhere(client);
  await pass(4000);
  expect(connection().token).toBeNull();
  await pass(200_000);
  jest.useRealTimers();
  expect(hub.sessions()).toEqual([]);
});

test('a hub that did not hear of a sign-out is told later', async () => {
  const token = connection().token!;
  hub.faults.on('', { lose: 'request' });
  await signOutHere(client);
  hub.faults.clear();
  expect([personOf(token), shown()]).toEqual(['p-ines', 'p-jonas']);
  await sendFarewells();
  expect([personOf(token), shown()]).toEqual([undefined, 'p-jonas']);
});

test('only the hub ends a session, and never another one than it meant', async () => {
  const token = connection().token!;
  expect(await leaveEnded(client, token)).toBeUndefined();
  hub.faults.on('GET /me', { lose: 'answer' });
  expect(await leaveEnded(client, token)).toBeUndefined();
  expect(shown()).toBe('p-ines');

  hub.faults.clear();
  hub.endSession(token);
  expect(await leaveEnded(client, token)).toMatchObject({ personId: 'p-jonas' });
  expect(await leaveEnded(client, token)).toBeUndefined();
  expect(shown()).toBe('p-jonas');
});

test.each([
  ['switching', () => switchAccount(client, 'p-mara'), 'p-mara', ['p-jonas', 'p-ines']],
  [
    'switching twice at once',
    () => both(switchAccount(client, 'p-mara'), switchAccount(client, 'p-jonas')),
    'p-jonas',
    ['p-ines', 'p-mara'],
  ],
  ['adding', () => addAccount(client), undefined, ['p-jonas', 'p-mara', 'p-ines']],
  ['adding and going back', () => both(addAccount(client), cancelAdding(client)), 'p-ines', ['p-jonas', 'p-mara']],
  [
    'a sign-in that comes back from the browser',
    () => enterBeside(client, DEFAULT_HUB, hub.startSession('p-tom').token),
    'p-tom',
    ['p-jonas', 'p-mara', 'p-ines'],
  ],
  ['switching to nobody', () => switchAccount(client, 'p-yuki'), 'p-ines', ['p-jonas', 'p-mara']],
])('%s keeps everybody, even if the app is killed halfway', async (_name, operate, nowShown, nowKept) => {
  const moments = new Set<string>();
  mockWriting = () => void moments.add(onPhone().join());
  await operate();
  moments.add(onPhone().join());
  expect([...moments]).toEqual(['p-ines,p-jonas,p-mara']);
  expect(shown()).toBe(nowShown);
  expect(await kept()).toEqual(nowKept);
});

test('a switch that the secure store refuses changes nothing', async () => {
  mockWriting = (key) => {
    if (key === ACCOUNT_TOKEN_KEY('p-ines')) throw new Error('full');
  };
  await expect(switchAccount(client, 'p-mara')).rejects.toThrow('full');
  expect(shown()).toBe('p-ines');
  expect(await kept()).toEqual(['p-jonas', 'p-mara']);
});

test('whoever signed out is gone from the phone, even when the next sign-in cannot be written', async () => {
  let refusals = 1;
  mockWriting = (key) => {
    if (key === STORE_KEY && refusals-- > 0) throw new Error('full');
  };
  await signOutHere(client);
  expect(shown()).toBe('p-jonas');
  expect(onPhone()).toEqual(['p-jonas', 'p-mara']);
});

test('an account is set aside even before the app knows whose it is, or not left at all', async () => {
  client.clear();
  hub.faults.on('GET /me', { lose: 'request' });
  await expect(switchAccount(client, 'p-mara')).rejects.toThrow('Could not reach the server. Try again.');
  expect(shown()).toBe('p-ines');
  hub.faults.clear();
  await switchAccount(client, 'p-mara');
  expect(await kept()).toEqual(['p-jonas', 'p-ines']);
});

test('a screen that stays open never shows one account to another', async () => {
  const seen: string[] = [];
  const screen = new QueryObserver(client, { ...meQuery, placeholderData: keepPreviousData });
  const stop = screen.subscribe(({ data }) => void (data && seen.push(`${data.person_id} to ${shown()}`)));
  // The hub is quick and the store is slow.
  mockWriting = () => new Promise((resolve) => setTimeout(resolve, 5));
  await switchAccount(client, 'p-mara');
  expect(client.getQueryData(meQuery.queryKey)).toMatchObject({ person_id: 'p-mara' });
  await client.fetchQuery(meQuery);
  stop();
  await addAccount(client);
  expect(client.getQueryData(meQuery.queryKey)).toBeUndefined();
  expect(new Set(seen)).toEqual(new Set(['p-mara to p-mara']));
});

test('whoever signs in again is kept once, without the older session', async () => {
  await addAccount(client);
  const older = mockSecrets.get(ACCOUNT_TOKEN_KEY('p-jonas'));
  await signInAs('p-jonas');
  expect(await kept()).toEqual(['p-mara', 'p-ines']);
  expect([personOf(older), shown()]).toEqual([undefined, 'p-jonas']);
  expect(takingAccount()).toBeNull();
});

test('signing out everywhere ends every session of this phone', async () => {
  const tokens = ['p-jonas', 'p-mara'].map((person) => mockSecrets.get(ACCOUNT_TOKEN_KEY(person)));
  tokens.push(connection().token ?? undefined);
  expect(tokens.map(personOf)).toEqual(['p-jonas', 'p-mara', 'p-ines']);
  await signOutEverywhere(client);
  expect(tokens.map(personOf)).toEqual([undefined, undefined, undefined]);
  expect(connection().token).toBeNull();
  expect(mockSecrets.size).toBe(0);
});
