// The accounts that stay signed in on this phone beside the shown one: a list, and a token for each.
import { createStore, useStore } from 'zustand';

import { inLine } from '@/core/hub/client/in-order';
import { ACCOUNT_TOKEN_KEY, ACCOUNTS_KEY, DEFAULT_HUB } from '@/core/hub/client/settings';
import type { MeRecord } from '@/core/hub/people/records';
import { report, reported } from '@/platform/report';
import { deleteSecret, readSecret, writeSecret } from '@/platform/secure-store';

export interface KeptAccount {
  hub: string;
  personId: string;
  name: string;
  email: string;
  /** The person's record when they were last shown: see `KeptSignIn`. */
  me?: MeRecord;
}

export interface SignedIn {
  account: KeptAccount;
  token: string;
}

interface Accounts {
  /** As last read from the secure store. */
  kept: readonly KeptAccount[];
  /** The account that was shown when the person began to add another one. */
  taking: KeptAccount | null;
}

export const store = createStore<Accounts>(() => ({ kept: [], taking: null }));
export const useKeptAccounts = () => useStore(store, ({ kept }) => kept);
export const useKeptCount = () => useStore(store, ({ kept }) => kept.length);
export const takingAccount = () => store.getState().taking;
export const useTakingAccount = () => useStore(store, ({ taking }) => taking);

export function setTakingAccount(taking: KeptAccount | null) {
  if (taking !== takingAccount()) store.setState({ taking });
}

/**
 * Runs an account operation after those that were asked for before it. Each one reads and writes the same few entries of
 * the secure store: two at a time lose an account.
 */
export const inTurn = <Result>(operation: () => Promise<Result>) => inLine('accounts', operation);

/** Reads the list from the secure store; empty when that fails. */
export const keptAccounts = () => inTurn(readKept);

export async function keptToken(personId: string): Promise<string | null> {
  try {
    return await readSecret(ACCOUNT_TOKEN_KEY(personId));
  } catch (error) {
    report(error, 'read the sign-in of a kept account');
    return null;
  }
}

// The functions below are for operations that have their turn.

export async function readKept(): Promise<readonly KeptAccount[]> {
  const kept = await loadList().catch(() => []);
  if (JSON.stringify(kept) !== JSON.stringify(store.getState().kept)) store.setState({ kept });
  return store.getState().kept;
}

export async function keepAccount({ account, token }: SignedIn) {
  await writeSecret(ACCOUNT_TOKEN_KEY(account.personId), token);
  await saveList([...(await loadOthers(account.personId)), account]);
}

export async function forgetKept(personId: string) {
  await deleteSecret(ACCOUNT_TOKEN_KEY(personId)).catch(reported('forget the sign-in of a kept account'));
  await saveList(await loadOthers(personId));
}

const loadOthers = async (personId: string) => (await loadList()).filter((account) => account.personId !== personId);

/** Throws when the store does: a list that could not be read must never be written back as an empty one. */
async function loadList(): Promise<KeptAccount[]> {
  const text = await readSecret(ACCOUNTS_KEY);
  try {
    return JSON.parse(text ?? '[]').flatMap(readAccount);
  } catch (error) {
    report(error, 'read the kept accounts');
    return [];
  }
}

/** Gives the account in a list of one, or none when the entry is no account of this hub. */
function readAccount(entry: Partial<KeptAccount> | null): KeptAccount[] {
  const { hub, personId, name, email, me } = entry ?? {};
  const whole = typeof personId === 'string' && typeof name === 'string' && typeof email === 'string';
  return whole && hub === DEFAULT_HUB ? [{ hub, personId, name, email, me }] : [];
}

async function saveList(kept: KeptAccount[]) {
  if (kept.length === 0) await deleteSecret(ACCOUNTS_KEY);
  else await writeSecret(ACCOUNTS_KEY, JSON.stringify(kept));
  store.setState({ kept });
}
