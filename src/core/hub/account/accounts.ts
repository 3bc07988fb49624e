// The shown account and the others that stay signed in on this phone.
//
// Three rules keep an account from getting lost:
// - Operations run one after another, and a sign-out is about the session that it was asked for.
// - A session's token has its new place in the secure store before it leaves the old one.
// - Storage comes first. Then the cached data goes and the connection changes in one step, without a wait between them.
import type { QueryClient } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { isSessionOver } from '@/core/hub/client/api-error';
import type { HubConnection } from '@/core/hub/client/connection';
import { connection, setConnection } from '@/core/hub/client/connection';
import { meQuery } from '@/core/hub/people/queries';
import type { MeRecord } from '@/core/hub/people/records';
import { clearSessionData, startAfresh } from '@/core/hub/query-client';
import { resetShownAccount, showAccount } from '@/platform/shown-account';
import { inTime } from '@/lib/in-time';
import { forgetCachedFiles } from '@/platform/cached-files';
import { reported } from '@/platform/report';

import type { KeptAccount, SignedIn } from './kept-accounts';
import { forgetKept, inTurn, keepAccount, keptToken, readKept, setTakingAccount, takingAccount } from './kept-accounts';
import type { KeptSignIn } from './kept-sign-in';
import { forgetSignIn, loadKept, recallMe, saveSignIn } from './kept-sign-in';
import { endSession, sessionIsOver } from './open-calls';
import { forgetPush } from './push-devices';

/** How long a sign-out waits for the hub. Without an answer the phone forgets the session all the same. */
export const FAREWELL_MS = 3000;

let signInIsKept = true;

/** Whether the app will start with the shown sign-in. */
export const signInKept = () => signInIsKept;

/** Keeps the shown sign-in for the next start. False when the secure store refuses, or when nobody is signed in. */
export const keepSignIn = () =>
  inTurn(async () => {
    const { hub, token } = connection();
    return token !== null && startWith({ hub, token });
  });

async function startWith(signIn: KeptSignIn): Promise<boolean> {
  signInIsKept = await saveSignIn(signIn).then(
    () => true,
    () => false,
  );
  return signInIsKept;
}

// What the person does

/** Connects the app to a session that has just begun, unless another account has come to be shown meanwhile. */
export const enter = (hub: string, token: string) =>
  inTurn(async () => {
    if (connection().token !== null) {
      await endSession(hub, token);
      throw new Error('Another account is shown by now.');
    }
    setConnection({ hub, token });
  });

/** The same for a sign-in that comes back from elsewhere: whoever is shown by now stays signed in beside it. */
export const enterBeside = (client: QueryClient, hub: string, token: string) =>
  inTurn(async () => {
    try {
      await setAside(client);
    } catch (error) {
      await endSession(hub, token);
      throw error;
    }
    await connect(client, { hub, token });
  });

export const switchAccount = (client: QueryClient, personId: string) =>
  inTurn(async () => {
    const chosen = await takeable((account) => account.personId === personId);
    if (!chosen) return;
    const shown = await setAside(client);
    // Somebody who has just signed in again was still in the list with an older session.
    await takeBack(client, shown?.account.personId === personId ? shown : chosen);
  });

/** Leads to the sign-in screen. The app still starts with the account set aside, until another one has signed in. */
export const addAccount = (client: QueryClient) =>
  inTurn(async () => {
    const { hub, token } = connection();
    if (token === null) return;
    const shown = await setAside(client);
    setTakingAccount(shown?.account ?? null);
    await connect(client, { hub, token: null });
  });

export const cancelAdding = (client: QueryClient) =>
  inTurn(async () => {
    const taking = takingAccount();
    setTakingAccount(null);
    if (!taking || connection().token !== null) return;
    const account = await takeable(({ personId }) => personId === taking.personId);
    if (account) await takeBack(client, account);
  });

/** Ends the shown sign-in on this phone and shows the next kept account. True when somebody is signed in afterwards. */
export const signOutHere = (client: QueryClient, token = connection().token) =>
  inTurn(async () => {
    if (token !== null && token === connection().token) await endSignIn(client, true);
    return connection().token !== null;
  });

/**
 * For a signal that a session is over. By the time it is heard, another one may be shown; and the hub has the last word.
 * Gives the account that has taken the place of the one that ended, null when there is none, and undefined when nothing
 * has ended.
 */
export const leaveEnded = (client: QueryClient, token: string) =>
  inTurn(async () => {
    if (token !== connection().token || !(await sessionIsOver(connection().hub, token))) return undefined;
    return endSignIn(client, false);
  });

export const signOutEverywhere = (client: QueryClient) =>
  inTurn(async () => {
    for (const { hub, personId } of await readKept()) {
      const token = await keptToken(personId);
      // Nobody waits for these: the last call to the hub goes after them, and that one is waited for.
      if (token !== null) void endSession(hub, token);
      await forgetKept(personId);
    }
    await endSignIn(client, true);
  });

/**
 * To be called each time that the person's record has loaded, with the connection that it came by: whoever calls this
 * from a screen may be a moment late.
 */
export async function noteShown(me: MeRecord, { hub, token }: HubConnection) {
  if (token === null || token !== connection().token) return;
  showAccount(me.person_id);
  setTakingAccount(null);
  await inTurn(async () => {
    if (token !== connection().token || !signInIsKept) return;
    const signIn = await loadKept();
    if (signIn !== 'unreadable' && signIn?.token === token) await saveSignIn({ ...signIn, me });
    const kept = (await readKept()).some(({ personId }) => personId === me.person_id);
    if (!kept) return;
    const older = await keptToken(me.person_id);
    await forgetKept(me.person_id);
    if (older !== null && older !== token) void endSession(hub, older);
  }).catch(reported('forget an account that is shown'));
}

// The steps of which the operations above are made

/** The first kept account for which `fits` is true and whose token is still there. */
async function takeable(fits: (account: KeptAccount) => boolean = () => true): Promise<SignedIn | null> {
  for (const account of (await readKept()).filter(fits)) {
    const token = await keptToken(account.personId);
    if (token !== null) return { account, token };
  }
  return null;
}

/**
 * Keeps the shown account beside the others. Gives null when nobody is signed in, or when that session is over. Fails,
 * and with it the operation, when the hub cannot say whose session it is: it would be lost.
 */
async function setAside(client: QueryClient): Promise<SignedIn | null> {
  const { hub, token } = connection();
  if (token === null) return null;
  let me = client.getQueryData(meQuery.queryKey);
  try {
    me ??= await unwrap(inTime(api.GET('/me')));
  } catch (error) {
    if (isSessionOver(error)) return null;
    throw error;
  }
  const { name, email } = me.user;
  const shown = { account: { hub, personId: me.person_id, name, email, me }, token };
  await keepAccount(shown);
  return shown;
}

/** Shows an account that was kept beside the others. */
async function takeBack(client: QueryClient, { account, token }: SignedIn) {
  const { hub, personId, me } = account;
  const kept = await startWith({ hub, token, me });
  await connect(client, { hub, token }, me);
  if (kept) await forgetKept(personId).catch(reported('forget an account that is shown'));
}

/** The first kept account takes the place of the shown one, or nobody does. */
async function endSignIn(client: QueryClient, tellHub: boolean): Promise<KeptAccount | null> {
  const { hub, token } = connection();
  if (tellHub && token !== null) {
    // The pushes end first, as the hub knows the phone by the session.
    await inTime(endSession(hub, token, forgetPush()), FAREWELL_MS).catch(reported('tell the hub of a sign-out'));
  }
  await forgetCachedFiles().catch(reported('forget the cached files'));
  const next = await takeable();
  if (next) {
    await takeBack(client, next);
    // The next start must not find the sign-in that has just ended.
    if (!signInIsKept) await forgetSignIn();
  } else {
    setTakingAccount(null);
    await forgetSignIn();
    await connect(client, { hub, token: null });
  }
  return next && next.account;
}

/** Shows the person of another session, or nobody. */
async function connect(client: QueryClient, next: HubConnection, me?: MeRecord) {
  // The change happens in a task of its own, when no request or answer is halfway through the REST client's hooks.
  await new Promise((resolve) => setTimeout(resolve, 0));
  resetShownAccount();
  setConnection(next);
  if (next.token === null) clearSessionData(client);
  else startAfresh(client);
  recallMe(client, me);
}
