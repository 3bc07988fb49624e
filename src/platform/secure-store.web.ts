// A browser has no secure store: its build is for development and tests, where the page's own storage will do.
const storage = globalThis.localStorage;
const nameOf = (key: string) => `secure:${key}`;

export const readSecret = async (key: string): Promise<string | null> => storage.getItem(nameOf(key));
export const writeSecret = async (key: string, value: string): Promise<void> => storage.setItem(nameOf(key), value);
export const deleteSecret = async (key: string): Promise<void> => storage.removeItem(nameOf(key));
