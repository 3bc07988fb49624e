import { QueryObserver } from '@tanstack/react-query';
import { testPhone } from 'local-hub/test-phone';

import { onSessionEnded } from '@/core/hub/client/api';
import { connection } from '@/core/hub/client/connection';
import { ACCOUNT_TOKEN_KEY, ACCOUNTS_KEY, DEFAULT_HUB, STORE_KEY } from '@/core/hub/client/settings';
import { meQuery } from '@/core/hub/people/queries';

import {
  addAccount,
  cancelAdding,
  enter,
  enterBeside,
  keepSignIn,
  noteShown,
  signOutEverywhere,
  signOutHere,
  switchAccount,
} from './accounts';
import { keptAccounts, takingAccount } from './kept-accounts';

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

/** Ines is shown. Jonas and Mara are kept, in this order. */
beforeEach(async () => {
  mockWriting = () => {};
  hub.faults.clear();
  onSessionEnded(() => void signOutHere(client, false));
  await signOutEverywhere(client);
  await signInAs('p-jonas');
  await addAccount(client);
  await signInAs('p-mara');
  await addAccount(client);
  await signInAs('p-ines');
});

test('signing out shows the next account, however often the phone hears that the session is over', async () => {
  const socket = { send() {}, close: () => void signOutHere(client, false) };
  hub.connect(socket, connection().token ?? undefined);
  hub.faults.follow((call) => {
    if (call === 'POST /auth/logout') void client.fetchQuery({ ...meQuery, staleTime: 0 }).catch(() => {});
    return undefined;
  });
  await expect(signOutHere(client, true)).resolves.toBe(true);
  expect(await kept()).toEqual(['p-mara']);
  expect(shown()).toBe('p-jonas');
  expect(onPhone()).toEqual(['p-jonas', 'p-mara']);
  expect(hub.sessions().some(({ personId }) => personId === 'p-ines')).toBe(false);
});

test('a signal that comes late ends nothing but its own session', async () => {
  const { token } = connection();
  await switchAccount(client, 'p-mara');
  await signOutHere(client, false, token);
  expect(shown()).toBe('p-mara');
});

test.each([
  ['switching', () => switchAccount(client, 'p-mara'), 'p-mara', ['p-jonas', 'p-ines']],
  ['adding', () => addAccount(client), undefined, ['p-jonas', 'p-mara', 'p-ines']],
  [
    'adding and going back',
    () => Promise.all([addAccount(client), cancelAdding(client)]),
    'p-ines',
    ['p-jonas', 'p-mara'],
  ],
  [
    'a sign-in that comes back from the browser',
    () => enterBeside(client, DEFAULT_HUB, hub.startSession('p-tom').token),
    'p-tom',
    ['p-jonas', 'p-mara', 'p-ines'],
  ],
  [
    'two switches at once',
    () => Promise.all([switchAccount(client, 'p-mara'), switchAccount(client, 'p-jonas')]),
    'p-jonas',
    ['p-ines', 'p-mara'],
  ],
])('%s keeps everybody, even if the app is killed halfway', async (_name, operate, nowShown, nowKept) => {
  mockWriting = () => expect(onPhone()).toEqual(['p-ines', 'p-jonas', 'p-mara']);
  await operate();
  expect(shown()).toBe(nowShown);
  expect(await kept()).toEqual(nowKept);
});
