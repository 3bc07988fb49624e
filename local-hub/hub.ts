// An in-memory hub: people, their sessions, the companies' data and the live sockets. `server.ts` puts it on a port,
// `testing/` into unit tests.
import { Hono } from 'hono';

import type { PushDeviceBody } from '@/core/hub/account/records';
import type { Method } from '@/core/hub/calls';

import { Agent } from './agent';
import { memberCalls, openCalls } from './areas';
import type { SignInRequest } from './areas/phone-approvals';
import type { PublishedRelease } from './areas/releases';
import type { MemberVisit, Visit } from './calls';
import type { Company, Person } from './company';
import { createCompany } from './company';
import { Faults } from './faults';
import { find, HubError } from './hub-error';
import { LANTERN, people, TIDEWATER } from './sample/people';
import { addSessions } from './sample/sessions';

const BASE_PATH = '/api/v1';
export const SESSION_COOKIE = 'orvane_session';

/** The codes with which the hub closes a live socket. */
export const SIGNED_OUT = 4401;
export const COMPANY_CHANGED = 4409;

export interface Session {
  token: string;
  personId: string;
  companyId: string;
  /** The password was right; the second factor is still to come. */
  awaitsSecondFactor: boolean;
  /** A one-time code that buys a session of its own for whoever knows the verifier behind the challenge. */
  grant?: { code: string; challenge: string };
  /** The phone that gets this session's pushes. */
  pushDevice?: PushDeviceBody & { id: string };
}

/** The hub's end of a live socket. */
export interface LiveSocket {
  send(text: string): void;
  close(code: number): void;
}

export interface HubOptions {
  now?: () => Date;
  /** Fills each company up to so many agent sessions, for long lists. */
  sessions?: number;
}

export class Hub {
  readonly faults = new Faults();
  readonly agent = new Agent();
  readonly people: Person[];
  readonly companies: Company[];
  readonly now: () => Date;
  readonly signInRequests: SignInRequest[] = [];
  /** The newest package of the phone app. */
  release?: PublishedRelease;
  readonly #sessions = new Map<string, Session>();
  readonly #sockets = new Map<LiveSocket, Session>();
  readonly #app = new Hono();
  #down = false;

  constructor({ now = () => new Date(), sessions = 0 }: HubOptions = {}) {
    this.now = now;
    this.people = people.map((person) => ({ ...person }));
    this.companies = [
      createCompany({ id: TIDEWATER, name: 'Tidewater Instruments', now: now() }),
      createCompany({ id: LANTERN, name: 'Lantern Works', now: now() }),
    ];
    this.companies.forEach((company) => addSessions(company, sessions));
    this.#route();
  }

  /** Answers a request, as the network would bring it. A lost one fails as `fetch` does without a network. */
  async fetch(request: Request): Promise<Response> {
    const call = `${request.method} ${new URL(request.url).pathname.slice(BASE_PATH.length)}`;
    const { delay, late, lose, status } = this.faults.of(call);
    if (delay) await new Promise((resolve) => setTimeout(resolve, delay));
    if (lose === 'request' || this.#down) throw new TypeError('Failed to fetch');
    if (status) return errorAnswer(new HubError(status as HubError['status'], 'fault', 'The hub has a bad day.'));
    const answer = await this.#app.fetch(request);
    if (late) await new Promise((resolve) => setTimeout(resolve, late));
    if (lose === 'answer' || this.#down) throw new TypeError('Failed to fetch');
    return answer;
  }

  /** Nothing reaches the hub or comes from it for so long. It remembers everything, and agents work on meanwhile. */
  async restart(ms: number) {
    this.#down = true;
    this.dropSockets();
    await new Promise((resolve) => setTimeout(resolve, ms));
    this.#down = false;
  }

  // Sessions

  startSession(personId: string, options: Partial<Session> = {}): Session {
    const home = find(this.companies, ({ members }) => members.some((m) => m.personId === personId), 'company');
    const session: Session = {
      token: crypto.randomUUID(),
      personId,
      companyId: home.id,
      awaitsSecondFactor: false,
      ...options,
    };
    this.#sessions.set(session.token, session);
    return session;
  }

  session(token: string | undefined): Session | undefined {
    return token === undefined ? undefined : this.#sessions.get(token);
  }

  sessions(): Session[] {
    return [...this.#sessions.values()];
  }

  endSession(token: string) {
    this.#sessions.delete(token);
    this.#closeSockets((session) => session.token === token, SIGNED_OUT);
  }

  switchCompany(session: Session, companyId: string) {
    session.companyId = companyId;
    this.#closeSockets((other) => other === session, COMPANY_CHANGED);
  }

  // Live sockets

  /** Returns the function that takes the socket away again, or null when the session is over. */
  connect(socket: LiveSocket, token: string | undefined): (() => void) | null {
    const session = this.session(token);
    if (!session || session.awaitsSecondFactor) return null;
    this.#sockets.set(socket, session);
    if (this.#down) this.dropSockets();
    return () => this.#sockets.delete(socket);
  }

  /** Sends a message to everyone who is in the company, or to those of them that `to` picks. */
  announce(company: Company, message: object, to: (personId: string) => boolean = () => true) {
    const text = JSON.stringify(message);
    for (const [socket, session] of this.#sockets) {
      if (session.companyId === company.id && to(session.personId)) socket.send(text);
    }
  }

  /** Closes live sockets as a network failure would. */
  dropSockets() {
    this.#closeSockets(() => true, 1012);
  }

  #closeSockets(which: (session: Session) => boolean, code: number) {
    for (const [socket, session] of [...this.#sockets]) {
      if (!which(session)) continue;
      this.#sockets.delete(socket);
      socket.close(code);
    }
  }

  // Calls

  #route() {
    const all = [
      ...Object.entries(openCalls).map(([key, answer]) => ({ key, answer, open: true })),
      ...Object.entries(memberCalls).map(([key, answer]) => ({ key, answer, open: false })),
    ];
    // A fixed path comes before one with a name in its place: "/custom-agents/subscriptions" is no agent.
    all.sort((a, b) => (a.key.replaceAll('{', '~') < b.key.replaceAll('{', '~') ? -1 : 1));
    for (const { key, answer, open } of all) {
      const [method, path] = key.split(' ') as [Method, string];
      this.#app.on(method, BASE_PATH + path.replace(/\{(\w+)\}/g, ':$1'), async (context) => {
        const headers = new Headers();
        const visit: Visit = {
          hub: this,
          path: context.req.param() as Visit['path'],
          query: new URL(context.req.url).searchParams,
          body: (await bodyOf(context.req.raw)) as Visit['body'],
          request: context.req.raw,
          headers,
        };
        const data = await (answer as (visit: Visit) => unknown)(open ? visit : this.#asMember(visit));
        if (data instanceof Response) return data;
        if (data === undefined) return new Response(null, { status: 204, headers });
        headers.set('Content-Type', 'application/json');
        return new Response(JSON.stringify(data), { headers });
      });
    }
    this.#app.notFound(() => errorAnswer(new HubError(404, 'unknown_path', 'The hub has no such address.')));
    this.#app.onError((error) => {
      if (error instanceof HubError) return errorAnswer(error);
      console.error(error);
      return errorAnswer(new HubError(500, 'internal', 'Something went wrong on the hub.'));
    });
  }

  #asMember(visit: Visit): MemberVisit {
    const session = this.session(sessionToken(visit.request));
    if (!session) throw new HubError(401, 'signed_out', 'Sign in first.');
    if (session.awaitsSecondFactor) {
      throw new HubError(401, 'second_factor_required', 'Enter the code from your authenticator app.', {
        'Orvane-Sign-In-Step': 'second_factor',
      });
    }
    const person = find(this.people, ({ id }) => id === session.personId, 'person');
    const account = visit.request.headers.get('Orvane-Account');
    if (account !== null && account !== person.id) {
      throw new HubError(409, 'wrong_account', 'This session belongs to another account.');
    }
    const company = find(this.companies, ({ id }) => id === session.companyId, 'company');
    const { id: userId } = find(company.members, ({ personId }) => personId === person.id, 'member');
    return { ...visit, session, person, company, userId };
  }
}

/** The session that a request carries. A page in a browser cannot write the first header and sends the second. */
export function sessionToken(request: Request): string | undefined {
  const cookies = request.headers.get('X-Orvane-Cookie') ?? request.headers.get('Cookie') ?? '';
  return tokenIn(cookies);
}

export const tokenIn = (cookies: string) => new RegExp(`(?:^|;\\s*)${SESSION_COOKIE}=([^;]*)`).exec(cookies)?.[1];

async function bodyOf(request: Request): Promise<unknown> {
  // A file that is uploaded can be JSON as well.
  if (request.headers.has('X-Orvane-Upload')) return undefined;
  if (!request.headers.get('Content-Type')?.includes('application/json')) return undefined;
  const text = await request.text();
  if (text === '') return undefined;
  try {
    return JSON.parse(text);
  } catch {
    throw new HubError(400, 'bad_json', 'The body is no JSON.');
  }
}

function errorAnswer({ status, code, message, headers }: HubError) {
  return Response.json({ error: { code, message } }, { status, headers });
}
