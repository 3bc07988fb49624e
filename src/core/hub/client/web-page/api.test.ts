import { setTakingAccount } from '@/core/hub/account/kept-accounts';
import { subscribeAccounts } from '@/core/hub/account/web-page/kept-accounts';
import { api, SIGN_IN_STEP_HEADER, unwrap } from '@/core/hub/client/api';
import { setConnection } from '@/core/hub/client/connection';
import { ACCOUNT_SWITCHED_HEADER } from '@/platform/shown-account';

import { onAccountSwitched, onSignInStep } from './api';
import { signInOf } from './api-error';

test('an answer tells the next step of a sign-in, another account, and how to sign in again', async () => {
  const [step, switched] = [jest.fn(), jest.fn()];
  onSignInStep(step);
  onAccountSwitched(switched);
  setConnection({ hub: 'https://hub.test', token: null });
  const error = { code: 'sso', message: 'Sign in by your company.', sign_in: '/auth/sso' };
  const headers = { [SIGN_IN_STEP_HEADER]: 'second_factor', [ACCOUNT_SWITCHED_HEADER]: '1' };
  globalThis.fetch = async () => Response.json({ error }, { status: 403, headers });
  const refusal = await unwrap(api.GET('/me')).catch((reason: unknown) => reason);
  expect(signInOf(refusal)).toBe('/auth/sso');
  expect(signInOf(new Error('Other'))).toBeUndefined();
  expect(step).toHaveBeenCalledWith('second_factor');
  expect(switched).toHaveBeenCalledTimes(1);
});

test('who listens hears when an account is about to be added', () => {
  const heard = jest.fn();
  const stop = subscribeAccounts(heard);
  setTakingAccount({ hub: 'https://hub.test', personId: 'p', name: 'Mara', email: 'mara@tidewater.example' });
  stop();
  setTakingAccount(null);
  expect(heard).toHaveBeenCalledTimes(1);
});
