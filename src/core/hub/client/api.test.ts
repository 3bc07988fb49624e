import { resetShownAccount, showAccount } from '@/platform/shown-account';

import { api, googleSignInURL, onSessionEnded, unwrap } from './api';
import { isGone, isLastWord, isUnderWay } from './api-error';
import { connection, installHubMiddleware, setConnection } from './connection';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'POST /test/{id}': { query: { list?: string[]; flag?: boolean }; body: { text: string }; answer: { ok: boolean } };
    'POST /test/{id}/fork': { answer: object };
    'GET /test/shared-pages/{id}': { answer: object };
  }
}

const HUB = 'https://hub.test';
const SIGNED_OUT = '{"error":{"code":"signed_out","message":"Sign in first."}}';
const ended = jest.fn();
let requests: Request[] = [];

function answer(body: string, init: ResponseInit = {}) {
  globalThis.fetch = async (request) => {
    requests.push(request as Request);
    const headers = { 'Content-Type': body.startsWith('{') ? 'application/json' : 'text/html', ...init.headers };
    return new Response(body, { status: 200, ...init, headers });
  };
}

const post = () => unwrap(api.POST('/test/{id}', { params: { path: { id: 'a b' } }, body: { text: 'hi' } }));

beforeAll(() => {
  installHubMiddleware();
  installHubMiddleware();
  onSessionEnded(ended);
});

beforeEach(() => {
  requests = [];
  ended.mockClear();
  resetShownAccount();
  setConnection({ hub: HUB, token: 'secret' });
});

test('a call goes to the hub with its session, account, query and body', async () => {
  showAccount('person-1');
  answer('{"ok":true}');
  const data = await unwrap(
    api.POST('/test/{id}', {
      params: { path: { id: 'a b' }, query: { list: ['x', 'y'], flag: false } },
      body: { text: 'hi' },
    }),
  );
  const [request] = requests;
  expect(data).toEqual({ ok: true });
  expect(request?.url).toBe(`${HUB}/api/v1/test/a%20b?list=x&list=y&flag=false`);
  expect(request?.headers.get('cookie')).toBe('orvane_session=secret');
  expect(request?.headers.get('orvane-account')).toBe('person-1');
  expect(request?.credentials).toBe('omit');
  expect(await request?.json()).toEqual({ text: 'hi' });
});

test('another origin learns neither session nor account, and cannot end the session', async () => {
  showAccount('person-1');
  answer(SIGNED_OUT, { status: 401 });
  await api.POST('/test/{id}', { baseUrl: `${HUB}.evil.test`, params: { path: { id: '1' } }, body: { text: 'hi' } });
  expect([...requests[0]!.headers.keys()]).toEqual(['content-type']);
  expect(ended).not.toHaveBeenCalled();
});

test.each([
  ['the hub’s own error', 409, '{"error":{"code":"taken","message":"Taken."}}', 'taken', 'Taken.'],
  ['a short text', 502, ` ${'x'.repeat(200)} `, 'unknown', `The server answered 502 Bad: ${'x'.repeat(200)}`],
  ['a long text', 502, 'x'.repeat(201), 'unknown', 'The server answered 502 Bad. Try again.'],
  ['a page', 502, '<html>', 'unknown', 'The server answered 502 Bad. Try again.'],
  ['JSON of another form', 500, '{"message":"no"}', 'unknown', 'The server answered 500 Bad. Try again.'],
])('%s becomes an ApiError', async (_name, status, body, code, message) => {
  answer(body, { status, statusText: 'Bad' });
  await expect(post()).rejects.toMatchObject({ name: 'ApiError', status, code, message });
});

test.each([
  ['of the hub tells that something is gone', '{"error":{"code":"not_found","message":"There is none."}}', true],
  ['of a gateway tells nothing of what is there', '<html>Not found</html>', false],
])('a 404 %s', async (_what, body, gone) => {
  answer(body, { status: 404 });
  expect(isGone(await post().catch((error: unknown) => error))).toBe(gone);
});

test('a gateway refuses for good only what is too large', async () => {
  const isForGood = async (status: number) => {
    answer('<html>', { status });
    return isLastWord(await post().catch((error: unknown) => error));
  };
  expect([await isForGood(403), await isForGood(413)]).toEqual([false, true]);
});

test('of what a gateway gives up waiting for, only the work of a computer goes on', async () => {
  answer('<html>', { status: 504 });
  const fork = unwrap(api.POST('/test/{id}/fork', { params: { path: { id: '1' } } }));
  const failures = await Promise.allSettled([fork, post()]);
  expect(failures.map((failure) => 'reason' in failure && isUnderWay(failure.reason))).toEqual([true, false]);
});

test('no answer becomes the network error', async () => {
  globalThis.fetch = () => Promise.reject(new TypeError('offline'));
  await expect(post()).rejects.toMatchObject({
    status: 0,
    code: 'network',
    message: 'Could not reach the server. Try again.',
  });
});

describe('a 401', () => {
  const refused = { status: 401 };

  test('of the hub tells that the session is over with which it was asked', async () => {
    answer(SIGNED_OUT, refused);
    await expect(post()).rejects.toMatchObject({ status: 401, code: 'signed_out' });
    expect(ended.mock.calls).toEqual([['secret']]);
  });

  test.each(['<html>Who are you?</html>', '{"message":"Who are you?"}'])(
    'of a gateway ends nothing: %s',
    async (page) => {
      answer(page, refused);
      await expect(post()).rejects.toMatchObject({ status: 401, code: 'unknown' });
      expect(ended).not.toHaveBeenCalled();
    },
  );

  test('ends nothing without a session, on a shared page, or with a sign-in step pending', async () => {
    answer(SIGNED_OUT, refused);
    await api.GET('/test/shared-pages/{id}', { params: { path: { id: '1' } } });
    answer(SIGNED_OUT, { ...refused, headers: { 'Orvane-Sign-In-Step': 'second_factor' } });
    await expect(post()).rejects.toMatchObject({ status: 401 });
    setConnection({ hub: HUB, token: null });
    answer(SIGNED_OUT, refused);
    await expect(post()).rejects.toMatchObject({ status: 401 });
    expect(ended).not.toHaveBeenCalled();
  });

  test('that comes after the account changed ends nothing: the answer counts as lost', async () => {
    globalThis.fetch = async () => {
      setConnection({ ...connection(), token: 'another' });
      return Response.json(JSON.parse(SIGNED_OUT), refused);
    };
    await expect(post()).rejects.toMatchObject({ status: 0, code: 'elsewhere' });
    expect(ended).not.toHaveBeenCalled();
  });
});

test.each([
  [{}, '/api/v1/auth/google/start'],
  [{ next: '', link: false }, '/api/v1/auth/google/start'],
  [{ next: '/a b', link: true }, '/api/v1/auth/google/start?next=%2Fa+b&link=1'],
])('the Google sign-in address of %j', (options, address) => expect(googleSignInURL(options)).toBe(address));
