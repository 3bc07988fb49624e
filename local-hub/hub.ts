// An in-memory hub: people, their sessions, the companies' data and the live sockets. `server.ts` puts it on a port,
// `testing/` into unit tests.
import { Agent } from './agent';
import type { Company } from './company';
import { createCompany } from './company';
import { Faults } from './faults';
import { errorAnswer, find, HubError } from './hub-error';
import type { LiveSocket, PublishedRelease, Session, SignInRequest } from './hub-records';
import { LANTERN, people, TIDEWATER } from './sample/people';
import { addSessions } from './sample/sessions';
import type { Person } from './seed';

export const BASE_PATH = '/api/v1';
export const SESSION_COOKIE = 'orvane_session';

/** The codes with which the hub closes a live socket. */
export const SIGNED_OUT = 4401;
export const COMPANY_CHANGED = 4409;

export interface HubOptions {
  now?: () => Date;
  /** Fills each company up to so many agent sessions, for long lists. */
  sessions?: number;
}

type Answerer = (request: Request, hub: Hub) => Response | Promise<Response>;

/** Made by `createHub`. */
export class Hub {
  readonly faults = new Faults();
  readonly agent = new Agent();
  readonly people: Person[];
  readonly companies: Company[];
  readonly now: () => Date;
  readonly signInRequests: SignInRequest[] = [];
  /** The newest package of the phone app. */
  release?: PublishedRelease;
  down = false;
  readonly #sessions = new Map<string, Session>();
  readonly #sockets = new Map<LiveSocket, Session>();
  readonly #answer: Answerer;

  constructor(answer: Answerer, { now = () => new Date(), sessions = 0 }: HubOptions = {}) {
    this.#answer = answer;
    this.now = now;
    this.people = people.map((person) => ({ ...person }));
    this.companies = [
      createCompany({ id: TIDEWATER, name: 'Tidewater Instruments', now: now() }),
      createCompany({ id: LANTERN, name: 'Lantern Works', now: now() }),
    ];
    this.companies.forEach((company) => addSessions(company, sessions));
  }

  /** Answers a request, as the network would bring it. A lost one fails as `fetch` does without a network. */
  async fetch(request: Request): Promise<Response> {
    const call = `${request.method} ${new URL(request.url).pathname.slice(BASE_PATH.length)}`;
    const { delay, late, lose, status, statusAfter, garble } = this.faults.of(call);
    if (delay) await new Promise((resolve) => setTimeout(resolve, delay));
    if (lose === 'request' || this.down) throw new TypeError('Failed to fetch');
    if (status) return badDay(status);
    const answer = await this.#answer(request, this);
    if (late) await new Promise((resolve) => setTimeout(resolve, late));
    if (lose === 'answer' || this.down) throw new TypeError('Failed to fetch');
    if (statusAfter) return badDay(statusAfter);
    const isJson = answer.ok && answer.headers.get('Content-Type') === 'application/json';
    return garble && isJson ? new Response(JSON.stringify(garble(await answer.json())), answer) : answer;
  }

  /** For this long nothing reaches the hub or comes from it. It remembers everything, and agents work on meanwhile. */
  async restart(ms: number) {
    this.down = true;
    this.dropSockets();
    await new Promise((resolve) => setTimeout(resolve, ms));
    this.down = false;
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
}

const badDay = (status: number) =>
  errorAnswer(new HubError(status as HubError['status'], 'fault', 'The hub has a bad day.'));

/**
 * The session that a request carries. A phone sends the first header. A page in a browser may not write that, and sends
 * the second.
 */
export function sessionToken(request: Request): string | undefined {
  const cookies = request.headers.get('Authorization') ?? request.headers.get('Cookie') ?? '';
  return tokenIn(cookies);
}

export const tokenIn = (cookies: string) => new RegExp(`(?:^|;\\s*)${SESSION_COOKIE}=([^;]*)`).exec(cookies)?.[1];
