afterEach(() => void Reflect.deleteProperty(globalThis, 'localStorage'));

/** A browser's storage until the end of the test. Gives what it holds. */
export function giveWebStorage(entries: [key: string, text: string][] = []) {
  const items = new Map(entries);
  globalThis.localStorage = {
    getItem: (key: string) => items.get(key) ?? null,
    setItem: (key: string, text: string) => void items.set(key, text),
    removeItem: (key: string) => void items.delete(key),
  } as Storage;
  return items;
}
