// Signing in and out. A password or Google gives a browser session; the app trades it, by a one-time code that is bound
// to a verifier, for a session of its own.
import { createHash } from 'node:crypto';

import type {} from '@/account/accounts/records';

import type { MemberCalls, OpenCalls } from '../calls';
import { escapeHtml, htmlPage } from '../html-page';
import { SESSION_COOKIE, sessionToken } from '../hub';
import { byId, HubError, requireTexts } from '../hub-error';
import type { Session } from '../hub-records';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /auth/google/start': { query: { next: string }; answer: Response };
    'GET /auth/google/return': { query: { next: string; person: string; app: string }; answer: Response };
  }
}

export const authOpenCalls: OpenCalls = {
  'POST /auth/password': ({ hub, body, headers }) => {
    requireTexts(body, 'email', 'password');
    // Only the typed address is lowercased, so the addresses in hub.people have to be in lower
    // case to match.
    const person = hub.people.find(({ email }) => email === body.email.toLowerCase());
    // An unknown email, a person without a password and a wrong password all get the same answer,
    // which does not tell which it was.
    if (person?.password === undefined || person.password !== body.password) {
      throw new HubError(401, 'wrong_password', 'That email and password do not belong together.');
    }
    // The session starts at once even if a second factor is due; the flag marks it as waiting
    // until the second-factor call clears it.
    const session = hub.startSession(person.id, { awaitsSecondFactor: person.secondFactor !== undefined });
    headers.set('Set-Cookie', `${SESSION_COOKIE}=${session.token}; Path=/; HttpOnly; SameSite=Lax`);
  },

  'POST /auth/second-factor': ({ hub, body, request }) => {
    requireTexts(body, 'code');
    const session = hub.session(sessionToken(request));
    if (!session) throw new HubError(401, 'signed_out', 'Sign in first.');
    const { secondFactor } = byId(hub.people, session.personId, 'person');
    // The code is compared only while the session waits for it.
    if (session.awaitsSecondFactor && body.code !== secondFactor) {
      // The extra header names the step that is still open, so the app can tell this 401 from that
      // of a missing session.
      throw new HubError(401, 'wrong_code', 'That code is not right. Codes change every 30 seconds.', {
        'Orvane-Sign-In-Step': 'second_factor',
      });
    }
    session.awaitsSecondFactor = false;
  },

  'POST /auth/email': ({ body }) => {
    requireTexts(body, 'email');
  },

  // Open to all: after a Google sign-in the browser has the session, and the app has only the code.
  'POST /auth/desktop/token': ({ hub, body, headers }) => {
    requireTexts(body, 'code', 'verifier');
    const granting = hub.sessions().find(({ grant }) => grant?.code === body.code);
    // The challenge is read before the grant is cleared on the next line, as the check below still
    // needs it.
    const challenge = granting?.grant?.challenge;
    // The code is used up before the verifier is checked, so a try with a wrong verifier spends it
    // too.
    if (granting) granting.grant = undefined;
    // The challenge has to be the SHA-256 of the verifier in base64url. The app sent the challenge
    // at the start and shows the verifier only now, so the code alone is not enough.
    if (!granting || challenge !== createHash('sha256').update(body.verifier).digest('base64url')) {
      throw new HubError(400, 'wrong_code', 'This sign-in code is not valid. Sign in again.');
    }
    // The app gets a session of its own in the same company, so ending one of the two does not
    // take the other's token.
    const { token } = hub.startSession(granting.personId, { companyId: granting.companyId });
    headers.set('Set-Cookie', `${SESSION_COOKIE}=${token}; Path=/; HttpOnly; SameSite=Lax`);
    return { session: token };
  },

  'POST /auth/logout': ({ hub, request, headers }) => {
    const session = hub.session(sessionToken(request));
    if (!session) throw new HubError(401, 'signed_out', 'Sign in first.');
    hub.endSession(session.token);
    // Max-Age=0 makes the browser drop the cookie at once; the path has to be the one it was set
    // with.
    headers.set('Set-Cookie', `${SESSION_COOKIE}=; Path=/; Max-Age=0`);
  },

  'GET /auth/google/start': ({ hub, query, request }) => {
    // A link from the app's browser build has a referrer; a phone opens the page by itself.
    const app = request.headers.has('Referer') ? 'browser' : 'phone';
    const choices = hub.people.map(({ id, name, email }) => {
      // The kind of app travels along in the link, because the return call needs it to choose
      // where to send the person.
      const choice = new URLSearchParams({ next: query.get('next') ?? '', person: id, app });
      return `<li><a href="return?${escapeHtml(choice.toString())}">${escapeHtml(name || email)}</a></li>`;
    });
    return htmlPage('Choose an account', `<p>This page stands for Google’s.</p><ul>${choices.join('')}</ul>`);
  },

  'GET /auth/google/return': ({ hub, query }) => {
    // next may be a bare path, which URL cannot parse without a base. The base serves only that
    // purpose: from “/x?challenge=abc&state=s1” just abc and s1 are used.
    const { searchParams: wanted } = new URL(query.get('next') ?? '', 'http://hub');
    const session = hub.startSession(byId(hub.people, query.get('person'), 'person').id);
    const back = grantCode(session, wanted.get('challenge') ?? '', wanted.get('state') ?? '');
    // The phone's prefix ends in one slash and the path begins with another, which together make
    // an address that opens the app. In the browser the prefix is empty and the path stays on the
    // same origin.
    const app = query.get('app') === 'phone' ? 'orvane:/' : '';
    return new Response(null, { status: 302, headers: { Location: `${app}/signed-in?${back}` } });
  },
};

export const authCalls: MemberCalls = {
  'GET /auth/accounts': ({ company, userId }) => {
    // A notice stops counting once it is read or resolved, whichever comes first.
    const unread = company.notices.filter((one) => one.ownerId === userId && !one.read_at && !one.resolved_at);
    return { accounts: [{ active: true, attention: unread.length }] };
  },

  'POST /auth/desktop/code': ({ session, body }) => {
    requireTexts(body, 'challenge', 'state', 'name');
    // The app waits for this redirect on a port of the person's own computer, and names that port
    // in the body.
    return { redirect: `http://127.0.0.1:${body.redirect_port}/?${grantCode(session, body.challenge, body.state)}` };
  },
};

/** The query with which the person is sent back to the app. */
function grantCode(session: Session, challenge: string, state: string) {
  // A session holds one grant, so asking for a new code makes the one before it useless. The state
  // goes back unchanged, for the app to match with its request.
  session.grant = { code: crypto.randomUUID(), challenge };
  return new URLSearchParams({ code: session.grant.code, state }).toString();
}
