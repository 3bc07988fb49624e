/*
 * Checks how a kept account is looked at beside the shown one, p-mara, and how the result reads.
 */
import { testPhone } from 'local-hub/testing/phone';

import { onSessionEnded } from '@/core/hub/client/api';
import { ACCOUNT_TOKEN_KEY, DEFAULT_HUB } from '@/core/hub/client/settings';
import { writeSecret } from '@/platform/secure-store';

import { keptGlanceQuery, keptLine } from './kept-glance';

const { hub, client } = testPhone('p-mara');
const jonas = { hub: DEFAULT_HUB, personId: 'p-jonas', name: 'Jonas', email: 'jonas@tidewater.example' };
/**
 * A stale time of 0 makes each call ask anew; otherwise the first answer would be served again for
 * a minute. No retry lets the 503 fail at once.
 */
const glance = () => client.fetchQuery({ ...keptGlanceQuery(jonas), staleTime: 0, retry: false });

// Goes from no token to a live session, then an ended one. The 503 has to reject, as a failing hub
// does not mean signed out.
test('a kept account is asked with its own session, and can end no other', async () => {
  const ended = jest.fn();
  onSessionEnded(ended);
  expect(await glance()).toEqual({ signedOut: true });

  const { token } = hub.startSession('p-jonas');
  await writeSecret(ACCOUNT_TOKEN_KEY('p-jonas'), token);
  expect(await glance()).toEqual({ attention: 1 });

  hub.endSession(token);
  expect(await glance()).toEqual({ signedOut: true });
  hub.faults.on('GET /auth/accounts', { status: 503 });
  await expect(glance()).rejects.toMatchObject({ status: 503 });
  expect(ended).not.toHaveBeenCalled();
});

// No answer yet and nothing unread both read as the bare email.
test.each([
  [undefined, 'a@b.test'],
  [{ attention: 0 }, 'a@b.test'],
  [{ attention: 3 }, 'a@b.test · 3 unread'],
  [{ signedOut: true } as const, 'a@b.test · Signed out · sign in again'],
])('%j reads %s', (seen, line) => expect(keptLine('a@b.test', seen)).toBe(line));
