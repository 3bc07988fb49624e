/*
 * Renders the sign-in screen against a test hub and drives it through test IDs. open() seeds the
 * cache with what the hub offers before it draws, while draw() alone leaves the screen to ask the
 * hub. Requests that the hub reports land in `calls`, so a test can prove that nothing was sent.
 * The connection and that list are reset before each test.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';
import { DeviceEventEmitter } from 'react-native';

import { addAccount } from '@/core/hub/account/accounts';
import { restoreSignIn } from '@/core/hub/account/restore-sign-in';
import { connection, setConnection } from '@/core/hub/client/connection';
import { DEFAULT_HUB, STORE_KEY } from '@/core/hub/client/settings';
import { metaQuery } from '@/core/hub/people/queries';
import type { HubMeta } from '@/core/hub/people/records';
import { writeSecret } from '@/platform/secure-store';

import { SignIn } from './sign-in-screen';

jest.mock('@/platform/push-token', () => ({}));

const { hub, client, session, wrapper } = testPhone('p-ines');
const calls: string[] = [];
// `void` drops the new length that push returns.
hub.faults.follow((call) => void calls.push(call));

const press = (id: string) => fireEvent.press(screen.getByTestId(id));
const type = (id: string, text: string) => fireEvent.changeText(screen.getByTestId(id), text);

/**
 * With all offers off, a test names just the ones it turns on.
 */
const PASSWORD_ONLY = { google_sign_in: false, email_links: false, open_signup: false, version: '', public_url: '' };

const draw = () => render(<SignIn />, { wrapper });

function open(offers: Partial<HubMeta> = {}) {
  // This has to come before the render, so that the first drawing already knows the ways.
  client.setQueryData(metaQuery.queryKey, { ...PASSWORD_ONLY, ...offers });
  draw();
}

beforeEach(() => {
  setConnection({ hub: DEFAULT_HUB, token: null });
  // Emptied in place, because the follower above holds on to this same array.
  calls.length = 0;
});

test('a hub that gave no answer at first offers its other ways once it does', async () => {
  hub.faults.on('GET /meta', { status: 503 });
  draw();
  // Waits until one request has failed, so the next check looks at the screen while the ways are
  // still unknown.
  await waitFor(() => expect(client.getQueryState(metaQuery.queryKey)?.fetchFailureCount).toBe(1));
  expect(screen.queryByText(/by password only/)).toBeNull();
  hub.faults.follow((call) => void calls.push(call));
  // React Query by default waits a second before its first retry, which is as long as findBy waits
  // by default, hence the longer timeout.
  await screen.findByTestId('sign-in-google', {}, { timeout: 3000 });
});

test('nothing is sent without an email and a password', async () => {
  open();
  // A single space is not empty, but it is once trimmed.
  type('sign-in-email', ' ');
  type('sign-in-password', 'harbour');
  press('sign-in-submit');
  await screen.findByText('Write your email and password.');
  expect(screen.queryByTestId('sign-in-use-link')).toBeNull();
  expect(calls).toEqual([]);
});

test('the code that one person needs is not asked of another', async () => {
  open();
  type('sign-in-email', 'jonas@tidewater.example');
  type('sign-in-password', 'harbour');
  press('sign-in-submit');
  await screen.findByTestId('sign-in-code');
  // The new address clears codeAsked, and the box goes without any answer from the hub.
  type('sign-in-email', 'mara@tidewater.example');
  expect(screen.queryByTestId('sign-in-code')).toBeNull();
});

test('a link can be sent, also to another address, and the texts stay', async () => {
  open({ email_links: true });
  type('sign-in-password', 'harbour');
  press('sign-in-use-link');
  press('sign-in-send-link');
  await screen.findByText('Write your email address.');
  // The spaces are there on purpose: the message names the trimmed address, while the field gives
  // back the text as it was typed.
  type('sign-in-email', ' ines@tidewater.example ');
  expect(screen.queryByText('Write your email address.')).toBeNull();
  press('sign-in-send-link');
  await screen.findByText(
    'The link was sent to ines@tidewater.example if that address may sign in. It works once and for 15 minutes.',
  );
  // One request for two presses: the press without an address never reached the hub.
  expect(calls).toEqual(['POST /auth/email']);
  press('sign-in-link-another');
  await waitFor(() => expect(screen.getByTestId('sign-in-email').props.value).toBe(' ines@tidewater.example '));
  press('sign-in-use-password');
  // The password form was unmounted in between; its text survived in the screen's own state.
  expect(screen.getByTestId('sign-in-password').props.value).toBe('harbour');
});

// The ways back are functions because the screen they act on is drawn later, inside the test.
test.each([
  ['its key', () => press('sign-in-cancel-add')],
  ["the phone's Back", () => DeviceEventEmitter.emit('hardwareBackPress')],
])('an account that is set aside can be taken back with %s', async (_name, goBack) => {
  // Somebody must be signed in first, or addAccount would have no account to set aside.
  setConnection({ hub: DEFAULT_HUB, token: session.token });
  await addAccount(client);
  open();
  screen.getByText('Inês Carvalho stays signed in on this phone. Sign in with the other account.');
  goBack();
  await waitFor(() => expect(connection().token).toBe(session.token));
});

test('after the hub has moved, the first sign-in screen says where to', async () => {
  // The stored hub differs from DEFAULT_HUB, which restoreSignIn takes as a move.
  await writeSecret(STORE_KEY, '{"hub":"https://old.test","token":"t"}');
  await restoreSignIn(client);
  open();
  screen.getByText('Orvane now runs at hub.test. Sign in there to go on.');
  // The screen reads the move once per mount, so a second mount is needed to see that the notice
  // is not repeated.
  screen.unmount();
  open();
  expect(screen.queryByText(/Orvane now runs/)).toBeNull();
});
