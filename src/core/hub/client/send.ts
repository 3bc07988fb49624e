// Sends one request. Android's client would wait for ever, and would carry the session to wherever a redirect leads.

export const READ_DEADLINE_MS = 30_000;
export const CHANGE_DEADLINE_MS = 60_000;
export const COMPUTER_DEADLINE_MS = 180_000;
/**
 * How long the rest of an answer may take once it has begun. Over a bad line a long page needs minutes, and a new
 * request would need longer still.
 */
const REST_DEADLINE_MS = 180_000;

/** Changes that wait on a computer or on GitHub, by the end of their path. */
const WAITS_ON_COMPUTER = new RegExp(
  '/(push|pull|pull-request.*|orvane-pulls|commit|commit-message|merge|land-stack|' +
    'handoff|move|device-move|fork|rewind|rewind/undo|sync|refresh|import)$',
);

export const waitsOnComputer = (path: string) => WAITS_ON_COMPUTER.test(path);

export function deadlineOf({ method, url }: Pick<Request, 'method' | 'url'>): number {
  if (method === 'GET') return READ_DEADLINE_MS;
  return waitsOnComputer(url.split('?')[0] ?? '') ? COMPUTER_DEADLINE_MS : CHANGE_DEADLINE_MS;
}

/** Fails like a lost request when the answer does not come in time, or when it redirects the app. */
export function send(request: Request, deadline = deadlineOf(request)): Promise<Response> {
  const controller = new AbortController();
  return new Promise((resolve, reject) => {
    function giveUp() {
      controller.abort();
      reject(new Error('The request was given up.'));
    }
    if (request.signal.aborted) return giveUp();
    request.signal.addEventListener('abort', giveUp);
    let timer = setTimeout(giveUp, deadline);
    function begun() {
      clearTimeout(timer);
      timer = setTimeout(giveUp, REST_DEADLINE_MS);
    }
    void wholeAnswer(request, controller.signal, begun)
      .then(resolve, reject)
      .finally(() => clearTimeout(timer));
  });
}

async function wholeAnswer(request: Request, signal: AbortSignal, begun: () => void): Promise<Response> {
  // `fetch` is looked up at each call, so that tests can replace it. Made into a `Request`, the phone would lose
  // `redirect`.
  const response = await globalThis.fetch(request, { signal, redirect: 'manual' });
  begun();
  const { status, statusText, headers } = response;
  if (response.type === 'opaqueredirect') throw new Error('The hub sent the request elsewhere.');
  if (!headers.get('Content-Type')?.includes('json')) return response;
  return new Response((await response.text()) || null, { status, statusText, headers });
}
