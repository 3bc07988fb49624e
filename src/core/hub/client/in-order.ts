// Changes that go one after another.
import { currentVisit, stillIn } from '@/core/hub/shown-place';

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
