import { send } from './send';

/** Changes that may be made twice without harm: they set something, or take something away. */
const SAME_TWICE = ['PUT', 'PATCH', 'DELETE'];

const PAUSE_MS = 500;

/** When the answer to such a change is lost, the change is sent once more, and the second answer counts. */
export async function sendSurely(request: Request, sameTwice = SAME_TWICE.includes(request.method)): Promise<Response> {
  if (!sameTwice) return send(request);
  const again = request.clone();
  const answer = await send(request).catch(() => undefined);
  if (answer && answer.status < 500) return answer;

  await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
  const last = await send(again);
  // The first request had already taken it away.
  return request.method === 'DELETE' && last.status === 404 ? new Response(null, { status: 204 }) : last;
}
