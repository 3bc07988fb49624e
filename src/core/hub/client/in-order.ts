// Changes at one address go one after another, in the order in which they were asked for. Side by side, the older of
// two could arrive last and win. `send` makes the whole change, with any further tries.
const last = new Map<string, Promise<unknown>>();

export const inOrder = <Result>({ method, url }: Request, send: () => Promise<Result>): Promise<Result> =>
  method === 'GET' ? send() : inLine(url.split('?')[0] ?? '', send);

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
