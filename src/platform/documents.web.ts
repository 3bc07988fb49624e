/**
 * Keeps documents in the browser's `localStorage`, where `setItem` replaces a value whole or
 * throws, so no second file is needed.
 */
const storage = globalThis.localStorage;
const keyOf = (name: string) => `document:${name}`;

export const readDocument = (name: string): string | null => storage.getItem(keyOf(name));
export const writeDocument = (name: string, text: string) => storage.setItem(keyOf(name), text);
export const deleteDocument = (name: string) => storage.removeItem(keyOf(name));

export function setDocumentAside(name: string) {
  const text = readDocument(name);
  if (text === null) return;
  // The copy comes first: if it throws, the original is still there.
  writeDocument(`${name}.unreadable`, text);
  deleteDocument(name);
}
