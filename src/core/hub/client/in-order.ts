// What waits for its turn: reads for one of a few places, and a change for those before it.
import { inTime } from '@/lib/in-time';

/** Android opens five connections to a host. One stays free, so that what a person sends goes ahead of all reads. */
const READS_AT_ONCE = 4;
/** A read whose answer takes longer holds up no others: it may have been lost. */
const LONGEST_PLACE_MS = 2000;
let reading = 0;
const waiting: (() => void)[] = [];

export async function amongReads<Result>(read: () => Promise<Result>): Promise<Result> {
  if (reading < READS_AT_ONCE) reading += 1;
  else await new Promise<void>((resolve) => waiting.push(resolve));
  const answer = read();
  void inTime(answer, LONGEST_PLACE_MS).then(letNextGo, letNextGo);
  return answer;
}

function letNextGo() {
  const next = waiting.shift();
  if (next) next();
  else reading -= 1;
}

const last = new Map<string, Promise<unknown>>();

/** Side by side, the older of two changes could arrive last and win. In one line each waits for those before it. */
export function inLine<Result>(line: string, send: () => Promise<Result>): Promise<Result> {
  const result = (last.get(line) ?? Promise.resolve()).then(() => send());
  const ended = Promise.allSettled([result]);
  last.set(line, ended);
  void ended.then(() => last.get(line) === ended && last.delete(line));
  return result;
}
