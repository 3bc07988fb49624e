import { inOwnLine } from './in-order';
import { CHANGE_DEADLINE_MS, deadlineOf, send } from './send';

/** Changes that may be made twice without harm: they set something, or take something away. */
const SAME_TWICE = ['PUT', 'PATCH', 'DELETE'];

const PAUSE_MS = 500;
/** By then the answer to the first try counts as lost. What waits on a computer is not asked of it twice at once. */
const FIRST_TRY_MS = 15_000;

/**
 * When the answer to such a change is lost, the change is sent once more, and the second answer counts. At one address
 * they go in the order in which they were asked for.
 */
export function sendSurely(request: Request, sameTwice = SAME_TWICE.includes(request.method)): Promise<Response> {
  return sameTwice ? inOwnLine(request.url.split('?')[0] ?? '', () => sendTwice(request)) : send(request);
}

async function sendTwice(request: Request) {
  const again = request.clone();
  const deadline = deadlineOf(request);
  const answer = await send(request, deadline > CHANGE_DEADLINE_MS ? deadline : FIRST_TRY_MS).catch(() => undefined);
  if (answer && answer.status < 500) return answer;

  await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
  const last = await send(again);
  // The first request had already taken it away.
  return request.method === 'DELETE' && last.status === 404 ? new Response(null, { status: 204 }) : last;
}
