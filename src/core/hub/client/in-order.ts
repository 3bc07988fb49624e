// What waits for its turn: reads for one of a few places, and a change for those before it.
import { currentVisit, stillIn } from '@/core/hub/shown-place';
import { inTime } from '@/lib/in-time';

/** A read whose answer takes longer holds up no others: it may have been lost. */
const LONGEST_PLACE_MS = 5000;

function fewAtOnce(places: number) {
  const waiting: (() => void)[] = [];
  function letNextGo() {
    const next = waiting.shift();
    if (next) next();
    else places += 1;
  }
  return async <Result>(read: () => Promise<Result>): Promise<Result> => {
    if (places > 0) places -= 1;
    else await new Promise<void>((resolve) => waiting.push(resolve));
    const answer = read();
    void inTime(answer, LONGEST_PLACE_MS).then(letNextGo, letNextGo);
    return answer;
  };
}

/** Android opens five connections to a host. One stays free, so that what a person sends goes ahead of all reads. */
export const amongReads = fewAtOnce(4);
/** What is only read again leaves room for what somebody opens. */
export const amongRefreshes = fewAtOnce(2);

const last = new Map<string, Promise<unknown>>();

/** Side by side, the older of two changes could arrive last and win. In one line each waits for those before it. */
export function inLine<Result>(line: string, send: () => Promise<Result>): Promise<Result> {
  const result = (last.get(line) ?? Promise.resolve()).then(() => send());
  const ended = Promise.allSettled([result]);
  last.set(line, ended);
  void ended.then(() => last.get(line) === ended && last.delete(line));
  return result;
}

/** The same for what goes out in somebody's name. If another account or company is shown by its turn, it stays here. */
export function inOwnLine<Result>(line: string, send: () => Promise<Result>): Promise<Result> {
  const visit = currentVisit();
  return inLine(line, () => {
    stillIn(visit);
    return send();
  });
}
