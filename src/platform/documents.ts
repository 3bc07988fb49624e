// Small text files in the app's document folder, read and written at once. Every operation can throw.
import { File, Paths } from 'expo-file-system';

/** The file need not exist yet. */
export const documentFile = (name: string) => new File(Paths.document, name);

/** null when there is no such file. */
export function readDocument(name: string): string | null {
  const file = documentFile(name);
  return file.exists ? file.textSync() : null;
}

export function writeDocument(name: string, text: string) {
  const file = documentFile(name);
  if (!file.exists) file.create();
  file.write(text);
}

export function deleteDocument(name: string) {
  const file = documentFile(name);
  if (file.exists) file.delete();
}
