// Signing in on a computer with the phone: a page here stands for the computer's, which shows a code and a number. The
// person types the code in the app, and taps the number.
import { randomInt } from 'node:crypto';

import type { MemberVisit, MemberCalls, OpenCalls } from '../calls';
import type { Hub } from '../hub';
import { find, HubError } from '../hub-error';
import type { SignInRequest } from '../hub-records';
import { escapeHtml, htmlPage } from '../html-page';

/**
 * Adds these two pages to the shared list of calls by declaration merging, as they answer with a
 * whole Response instead of data.
 */
declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /auth/phone': { answer: Response };
    'GET /auth/phone/{code}': { answer: Response };
  }
}

/**
 * Leaves out I, O, 0 and 1, which are easily mixed up when a code is read from one screen and
 * typed on another.
 */
const LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const four = () => Array.from({ length: 4 }, () => LETTERS[randomInt(LETTERS.length)]).join('');

/**
 * Makes a request that waits for an answer: it has no outcome yet. The object in the hub's list is
 * the one that the phone's answer changes later, and the page reads the outcome from there.
 */
export function askForSignIn(hub: Hub, userAgent: string): SignInRequest {
  // The upper bounds are exclusive, so the ranges 10–39, 40–69 and 70–99 never overlap. That gives
  // three different numbers of two digits each, and one of them is then drawn as the right one.
  const numbers = [randomInt(10, 40), randomInt(40, 70), randomInt(70, 100)];
  const request: SignInRequest = {
    code: `${four()}-${four()}`,
    number: numbers[randomInt(3)]!,
    user_agent: userAgent,
    ip: '203.0.113.24',
    created_at: hub.now().toISOString(),
    same_network: true,
    second_step: false,
    numbers,
  };
  hub.signInRequests.push(request);
  return request;
}

export const phoneApprovalOpenCalls: OpenCalls = {
  'GET /auth/phone': ({ hub, request }) => {
    const { code } = askForSignIn(hub, request.headers.get('User-Agent') ?? '');
    // The address is relative: from /auth/phone it leads to /auth/phone/ and the code.
    return new Response(null, { status: 302, headers: { Location: `phone/${code}` } });
  },
  'GET /auth/phone/{code}': ({ hub, path }) => {
    const { code, number, outcome } = find(hub.signInRequests, (one) => one.code === path.code, 'sign-in');
    const ask = `On your phone, type the code <b>${code}</b> and tap <b>${number}</b>.`;
    // The page loads itself again each second until there is an outcome, and then stands still.
    const reload = outcome ? '' : '<meta http-equiv="refresh" content="1">';
    return htmlPage('Sign in with your phone', `<p>${outcome ?? ask}</p>`, reload);
  },
};

/**
 * A request that has an outcome counts as gone, so each code can be answered once.
 */
function waiting({ hub, path }: Pick<MemberVisit, 'hub'> & { path: { code: string } }) {
  const request = hub.signInRequests.find(({ code, outcome }) => code === path.code && !outcome);
  if (!request) throw new HubError(404, 'no_request', 'No screen waits with this code. Start again on the computer.');
  return request;
}

export const phoneApprovalCalls: MemberCalls = {
  'GET /me/phone-approvals/{code}': (visit) => {
    // The right number is held back. The app gets the three to choose from, and the person has to
    // read the right one off the other screen.
    const { code: _, number: __, ...shown } = waiting(visit);
    return shown;
  },
  'POST /me/phone-approvals/{code}': (visit) => {
    const request = waiting(visit);
    const { body, person } = visit;
    if (body.decision === 'approve' && body.number !== request.number) {
      // A wrong tap uses the request up. The outcome has to be set before the throw, so that the
      // page shows it and a second try finds nothing waiting.
      request.outcome = 'That was not the number.';
      throw new HubError(409, 'wrong_number', 'That was not the number on the other screen. Start again there.');
    }
    // The page puts the outcome into its markup as it is, so the name is escaped here. A person
    // with an empty name appears by e-mail.
    const name = escapeHtml(person.name || person.email);
    // Any decision other than “approve” counts as a no, and its number is not looked at.
    request.outcome = body.decision === 'approve' ? `Signed in as ${name}.` : 'Your phone said no.';
  },
};
