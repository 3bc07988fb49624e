const storage = globalThis.localStorage;
const nameOf = (name: string) => `document:${name}`;

export const readDocument = (name: string): string | null => storage.getItem(nameOf(name));
export const writeDocument = (name: string, text: string) => storage.setItem(nameOf(name), text);
export const deleteDocument = (name: string) => storage.removeItem(nameOf(name));

export const documentFile = (name: string) => ({
  exists: readDocument(name) !== null,
  textSync: () => readDocument(name) ?? '',
  write: (text: string) => writeDocument(name, text),
});
