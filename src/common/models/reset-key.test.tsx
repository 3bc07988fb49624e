/*
 * Tests ResetKey against a test hub, from the question to the toast and the text that stays. A
 * wrapper around the global fetch records the body of each POST, so the tests can compare the keys
 * that were sent. The hub, the query client and the heard tones are shared by all tests here,
 * while the recorded requests are emptied before each one. The order of the tests therefore
 * matters.
 */
import { useQuery } from '@tanstack/react-query';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { usageLimitsQuery } from '@/core/hub/usage/queries';
import type { ResetRequest } from '@/core/hub/usage/records';
import { subscribeToasts, toasts } from '@/ui/components/feedback/toasts';

import { ResetKey } from './reset-key';

const { hub, client, wrapper } = testPhone();

/** What the hub was asked for, in order. */
const requests: ResetRequest[] = [];
/**
 * Kept before the global is replaced; the wrapper would otherwise call itself without end.
 */
const { fetch } = globalThis;
globalThis.fetch = async (request) => {
  // A body can be read only once, so the recording reads a clone and leaves the request itself for
  // the real fetch.
  if (request instanceof Request && request.method === 'POST') requests.push(await request.clone().json());
  return fetch(request);
};

/** Heard as they come: on a busy machine a toast may be gone before the test looks. */
const tones = new Set<string>();
subscribeToasts(() => toasts().forEach(({ tone }) => tones.add(tone)));

beforeAll(() => client.prefetchQuery(usageLimitsQuery));
// Emptied in place, because the fetch wrapper pushes into this same array.
beforeEach(() => void (requests.length = 0));

interface Login {
  machine: string;
  provider: string;
  asking?: boolean;
}

/**
 * Takes the account from the query and not from a fixed object, so the key sees the new count of
 * resets after one is spent.
 */
function Card({ machine, provider, asking }: Login) {
  const { data } = useQuery({ ...usageLimitsQuery, refetchInterval: false });
  const account = data?.find((card) => card.machine_id === machine && card.provider === provider);
  return account && <ResetKey account={account} asking={asking} />;
}

const show = (login: Login) => render(<Card {...login} />, { wrapper });

const WORK = 'reset-m-mara-laptop-claude-';
const SERVER = 'reset-m-bench-codex-';
const work = { machine: 'm-mara-laptop', provider: 'claude' };
const server = { machine: 'm-bench', provider: 'codex' };

const press = (id: string) => fireEvent.press(screen.getByTestId(id));

/**
 * Waits for the text beside the key and not the toast, since that text stays on the screen.
 */
async function spend(id: string, outcome: RegExp) {
  press(id);
  press(`${id}-confirm`);
  await waitFor(() => expect(screen.getByTestId(`${id}-said`)).toHaveTextContent(outcome));
}

// Cancelling must send nothing. After one of the two resets is spent, the next question speaks of
// the last one.
test('a reset is spent after a question', async () => {
  show(work);
  press(WORK);
  expect(screen.getByText(/^This spends one of your 2 banked resets on Work/)).toBeOnTheScreen();
  press(`${WORK}-cancel`);
  expect(screen.queryByTestId(`${WORK}-ask`)).toBeNull();
  expect(requests).toEqual([]);

  await spend(WORK, /^Reset\. /);
  expect(requests).toEqual([{ machine_id: 'm-mara-laptop', provider: 'claude', key: expect.any(String) }]);
  expect([...tones]).toEqual(['success']);
  press(WORK);
  expect(screen.getByText(/^This spends your one banked reset/)).toBeOnTheScreen();
});

// Four tries give the keys k1, k1, k1, k2: neither the 429 nor the unconfirmed answer settles the
// reset, the third try does, and the fourth needs a new key.
test('every try carries the same key until the hub is done with the reset', async () => {
  show(server);
  hub.faults.on('POST', { status: 429 });
  await spend(SERVER, /^The hub has a bad day/);
  hub.faults.clear();
  await spend(SERVER, /^Asked, but the provider did not confirm/);
  await spend(SERVER, /^Reset\. /);
  await spend(SERVER, /^Nothing to reset/);
  const [first, ...others] = requests.map(({ key }) => key);
  expect(others).toEqual([first, first, expect.not.stringMatching(first!)]);
});

// Leaving while the request runs must still settle its key. The second try then carries another
// one, which makes two different keys in all.
test('a reset is settled also after the person has left', async () => {
  const { unmount } = show({ ...work, asking: true });
  press(`${WORK}-confirm`);
  unmount();
  await waitFor(() => expect(client.isMutating()).toBe(0));
  show(work);
  await spend(WORK, /^Nothing to reset/);
  expect(new Set(requests.map(({ key }) => key)).size).toBe(2);
});

test('the question opens when it is asked for, if there is a reset', () => {
  const { rerender } = show(server);
  rerender(<Card {...server} asking />);
  expect(screen.getByTestId(`${SERVER}-ask`)).toBeOnTheScreen();
  rerender(<Card machine="m-bench" provider="gemini" asking />);
  expect(screen.toJSON()).toBeNull();
});
