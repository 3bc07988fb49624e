// The REST client of the whole app: `unwrap(api.GET('/threads/{id}', ...))` gives the answer or throws an `ApiError`.
import { ACCOUNT_SWITCHED_HEADER } from '@/platform/shown-account';

import { lacksRecord, readAnswer, UNREADABLE } from './answer-shape';
import { ApiError, isApiErrorBody, NO_RECORD, UNDER_WAY, unreachable } from './api-error';
import { callOf, hubClient } from './hub-client';
import { waitsOnComputer } from './send';
import { sentToken } from './sent-tokens';

export const API_BASE_PATH = '/api/v1';
/** The phone has no page origin. Requests are made with this one, and the hub connection replaces it with the hub's. */
export const NO_PAGE_ORIGIN = 'http://no-page.invalid';
export const SIGN_IN_STEP_HEADER = 'Orvane-Sign-In-Step';
export const GOOGLE_SIGN_IN_URL = `${API_BASE_PATH}/auth/google/start`;

const QUOTED_BODY_MAX = 200;

export type SignInStep = 'second_factor' | 'two_factor_setup';

/** What the hub's answers say beside their data. The client knows nothing of screens: the app puts its handlers here. */
export const handlers = {
  sessionEnded: (_token: string) => {},
  signInStep: (_step: SignInStep) => {},
  accountSwitched: () => {},
};

/** The handler gets the session's token. It is to ask the hub once more: some calls answer 401 for reasons of their own. */
export const onSessionEnded = (handler: (token: string) => void) => void (handlers.sessionEnded = handler);

export const api = hubClient(`${NO_PAGE_ORIGIN}${API_BASE_PATH}`);

api.use({
  async onResponse({ request, response }) {
    const step = response.headers.get(SIGN_IN_STEP_HEADER);
    if (step === 'second_factor' || step === 'two_factor_setup') handlers.signInStep(step);
    else if (response.status === 401) await noteRefused(request, response);
    if (response.headers.has(ACCOUNT_SWITCHED_HEADER)) handlers.accountSwitched();
  },
});

/** A call without a session, such as a sign-in with a wrong password, cannot tell that a session is over. */
async function noteRefused(request: Request, response: Response) {
  const token = sentToken(request);
  const isJson = response.headers.get('Content-Type')?.includes('json');
  if (typeof token !== 'string' || !isJson || new URL(request.url).pathname.includes('/shared-pages/')) return;
  const copy = response.clone();
  if (isApiErrorBody(await copy.json().catch(() => null))) handlers.sessionEnded(token);
}

export interface CallResult<Data> {
  data?: Data;
  error?: unknown;
  response: Response;
}

/** Awaits a call of `api` and gives its data, in the shape that its type promises. Every failure is an `ApiError`. */
export async function unwrap<Data>(call: Promise<CallResult<Data>>): Promise<Data> {
  let result: CallResult<Data>;
  try {
    result = await call;
  } catch (error) {
    if (error instanceof ApiError) throw error;
    throw error instanceof SyntaxError ? unreadable(200) : unreachable();
  }
  const { data, error, response } = result;
  if (response.ok) {
    const call = callOf(response);
    // An empty answer would be filled up to an empty record here, and empty the screen.
    if (!call.startsWith('GET ') && lacksRecord(call, data)) throw unreadable(response.status, NO_RECORD);
    const answer = readAnswer(call, data);
    if (answer === UNREADABLE) throw unreadable(response.status);
    return answer as Data;
  }
  const { status } = response;
  const { code, message, detail, help_url, sign_in } = isApiErrorBody(error)
    ? error.error
    : { code: 'unknown', message: unknownMessage(response, error) };
  const goesOn = status === 504 && waitsOnComputer(callOf(response));
  throw new ApiError(status, goesOn ? UNDER_WAY : code, message, detail, help_url, sign_in);
}

const unreadable = (status: number, code = 'unknown') =>
  new ApiError(status, code, 'The server answered with something unreadable. Try again.');

function unknownMessage(response: Response, error: unknown): string {
  const status = [response.status, response.statusText].filter(Boolean).join(' ');
  const body = typeof error === 'string' ? error.trim() : '';
  const quotable = body !== '' && body.length <= QUOTED_BODY_MAX && !body.startsWith('<');
  return `The server answered ${status}${quotable ? `: ${body}` : '. Try again.'}`;
}

export function googleSignInURL({ next, link }: { next?: string; link?: boolean } = {}): string {
  const query = new URLSearchParams();
  if (next) query.set('next', next);
  if (link) query.set('link', '1');
  const text = query.toString();
  return text === '' ? GOOGLE_SIGN_IN_URL : `${GOOGLE_SIGN_IN_URL}?${text}`;
}
