// Signing in with Google: it happens at the hub's page in the browser, which sends the person back with a one-time code.
// The code is worth nothing without the verifier, and that never leaves the phone before the exchange.
import type { QueryClient } from '@tanstack/react-query';

import { enterBeside } from '@/core/hub/account/accounts';
import type { CryptoSource, Pkce } from '@/core/hub/account/pkce';
import { newPkce, queryOf } from '@/core/hub/account/pkce';
import { DEVICE_NAME_MAX, tradeCode } from '@/core/hub/account/sign-in';
import { googleSignInURL } from '@/core/hub/client/api';
import { ApiError } from '@/core/hub/client/api-error';
import { TRADE_PORT } from '@/core/hub/client/settings';
import { MINUTE_MS } from '@/lib/durations';
import { forgetUntilReturn, keepUntilReturn, keptUntilReturn } from '@/platform/sign-in-page';

/** Long enough to look for a password, and for the phone that receives a code. */
const OPEN_FOR_MS = 15 * MINUTE_MS;

interface PendingGoogleSignIn extends Pick<Pkce, 'state' | 'verifier'> {
  hub: string;
  begunAt: number;
}

/** The page to open. There is one such sign-in at a time: a link that belongs to an earlier one is refused. */
export async function googleSignInAddress(hub: string, random: CryptoSource, deviceName: string): Promise<string> {
  const { verifier, challenge, state } = await newPkce(random);
  await keepUntilReturn(JSON.stringify({ hub, state, verifier, begunAt: Date.now() } satisfies PendingGoogleSignIn));
  const next = new URLSearchParams({
    challenge,
    state,
    redirect_port: String(TRADE_PORT),
    target: 'app',
    name: deviceName.slice(0, DEVICE_NAME_MAX),
  });
  return hub + googleSignInURL({ next: `/sign-in/desktop?${next}` });
}

/** Signs in with the link that brought the person back. Any page can open such a link: a foreign one changes nothing. */
export async function finishGoogleSignIn(client: QueryClient, link: string): Promise<string> {
  const answer = queryOf(link);
  const code = answer.get('code');
  const pending: PendingGoogleSignIn | null = JSON.parse((await keptUntilReturn()) ?? 'null');
  const open = pending && Date.now() - pending.begunAt < OPEN_FOR_MS;
  if (!open || answer.get('state') !== pending.state || !code) {
    throw new ApiError(0, 'unknown', 'This sign-in did not start on this phone. Try Continue with Google again.');
  }
  await forgetUntilReturn();
  const session = await tradeCode(pending.hub, code, pending.verifier);
  await enterBeside(client, pending.hub, session);
  return session;
}
