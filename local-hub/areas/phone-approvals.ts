// Signing in on a computer with the phone: a page here stands for the computer's, which shows a code and a number. The
// person types the code in the app, and taps the number.
import { randomInt } from 'node:crypto';

import type { PhoneApproval } from '@/account/approve/records';

import type { MemberVisit, MemberCalls, OpenCalls } from '../calls';
import type { Hub } from '../hub';
import { find, HubError } from '../hub-error';
import { escapeHtml } from './auth';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /auth/phone': { answer: Response };
    'GET /auth/phone/{code}': { answer: Response };
  }
}

/** A screen that waits for an answer from its person's phone. */
export interface SignInRequest extends PhoneApproval {
  code: string;
  /** The one that the screen shows. */
  number: number;
  /** What it says once there is an answer. */
  outcome?: string;
}

const LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const newCode = () => Array.from({ length: 8 }, () => LETTERS[randomInt(LETTERS.length)]).join('');

export function askForSignIn(hub: Hub, userAgent: string): SignInRequest {
  const numbers = [randomInt(10, 40), randomInt(40, 70), randomInt(70, 100)];
  const request: SignInRequest = {
    code: newCode().replace(/^.{4}/, '$&-'),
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
    return new Response(null, { status: 302, headers: { Location: `phone/${code}` } });
  },
  'GET /auth/phone/{code}': ({ hub, path }) => {
    const { code, number, outcome } = find(hub.signInRequests, (one) => one.code === path.code, 'sign-in');
    const page = outcome ?? `On your phone, type the code <b>${code}</b> and tap <b>${number}</b>.`;
    return new Response(waitingPage(page, !outcome), { headers: { 'Content-Type': 'text/html; charset=utf-8' } });
  },
};

function waiting({ hub, path }: Pick<MemberVisit, 'hub'> & { path: { code: string } }) {
  const request = hub.signInRequests.find(({ code, outcome }) => code === path.code && !outcome);
  if (!request) throw new HubError(404, 'no_request', 'No screen waits with this code. Start again on the computer.');
  return request;
}

export const phoneApprovalCalls: MemberCalls = {
  'GET /me/phone-approvals/{code}': (visit) => {
    const { code: _, number: __, ...shown } = waiting(visit);
    return shown;
  },
  'POST /me/phone-approvals/{code}': (visit) => {
    const request = waiting(visit);
    const { body, person } = visit;
    if (body.decision === 'deny') request.outcome = 'Your phone said no.';
    else if (body.number === request.number)
      request.outcome = `Signed in as ${escapeHtml(person.name || person.email)}.`;
    else {
      request.outcome = 'That was not the number.';
      throw new HubError(409, 'wrong_number', 'That was not the number on the other screen. Start again there.');
    }
  },
};

const waitingPage = (text: string, reload: boolean) => `<!doctype html>
<meta name="viewport" content="width=device-width">
${reload ? '<meta http-equiv="refresh" content="1">' : ''}
<title>Sign in with your phone</title>
<style>body { font: 17px/1.6 system-ui; max-width: 24em; margin: 3em auto; padding: 0 1em }</style>
<h1>Sign in with your phone</h1>
<p>${text}</p>`;
