// One request on its way. Android's client waits for ever, and would carry the session wherever a redirect leads.

export const READ_DEADLINE_MS = 30_000;
export const CHANGE_DEADLINE_MS = 60_000;
export const COMPUTER_DEADLINE_MS = 180_000;
/** For the rest of an answer that has begun. Over a bad line a long page takes minutes, and from the start it would take longer. */
const REST_DEADLINE_MS = 180_000;

/** Changes that wait on a computer or on GitHub, by the last word of their path. */
const WAITS_ON_COMPUTER =
  /\/(push|pull|commit|commit-message|merge|land-stack|pull-requests?|handoff|move|fork|rewind|sync|refresh|import)$/;

function deadlineOf({ method, url }: Pick<Request, 'method' | 'url'>): number {
  if (method === 'GET') return READ_DEADLINE_MS;
  return WAITS_ON_COMPUTER.test(url.split('?')[0] ?? '') ? COMPUTER_DEADLINE_MS : CHANGE_DEADLINE_MS;
}

/** Fails as a lost request does when the answer has not come in time, or when it sends the app elsewhere. */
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
  // Looked up at each call, so that tests can put a hub in its place. On a request the phone would drop `redirect`.
  const response = await globalThis.fetch(request, { signal, redirect: 'manual' });
  begun();
  const { status, statusText, headers } = response;
  if (response.type === 'opaqueredirect') throw new Error('The hub sent the request elsewhere.');
  if (!headers.get('Content-Type')?.includes('json')) return response;
  return new Response((await response.text()) || null, { status, statusText, headers });
}
