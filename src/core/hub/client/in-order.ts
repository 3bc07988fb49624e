// Changes at one address go one after another, in the order in which they were asked for. Side by side, the older of
// two could arrive last and win. `send` makes the whole change, with any further tries.
import { inTime } from '@/lib/in-time';

const last = new Map<string, Promise<unknown>>();

export const inOrder = <Result>({ method, url }: Request, send: () => Promise<Result>): Promise<Result> =>
  method === 'GET' ? amongReads(send) : inLine(url.split('?')[0] ?? '', send);

/** Android opens five connections to a host. One stays free, so that what a person sends goes ahead of all reads. */
const READS_AT_ONCE = 4;
/** A read whose answer takes longer holds up no others: it may have been lost. */
const LONGEST_PLACE_MS = 2000;
let reading = 0;
const waiting: (() => void)[] = [];

async function amongReads<Result>(read: () => Promise<Result>): Promise<Result> {
  if (reading < READS_AT_ONCE) reading += 1;
  else await new Promise<void>((resolve) => waiting.push(resolve));
  const answer = read();
  void inTime(answer, LONGEST_PLACE_MS)
    .catch(() => {})
    .then(letNextGo);
  return answer;
}

function letNextGo() {
  const next = waiting.shift();
  if (next) next();
  else reading -= 1;
}

/** The same for a change that has no address of its own: the caller names the line in which it waits. */
export function inLine<Result>(address: string, send: () => Promise<Result>): Promise<Result> {
  const result = (last.get(address) ?? Promise.resolve()).then(send);
  const ended = result.then(
    () => {},
    () => {},
  );
  last.set(address, ended);
  void ended.then(() => last.get(address) === ended && last.delete(address));
  return result;
}
