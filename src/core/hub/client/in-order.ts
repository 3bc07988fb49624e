// Changes that go one after another.
const last = new Map<string, Promise<unknown>>();

/** Side by side, the older of two changes could arrive last and win. In one line each waits for those before it. */
export function inLine<Result>(line: string, send: () => Promise<Result>): Promise<Result> {
  const result = (last.get(line) ?? Promise.resolve()).then(() => send());
  const ended = Promise.allSettled([result]);
  last.set(line, ended);
  void ended.then(() => last.get(line) === ended && last.delete(line));
  return result;
}
