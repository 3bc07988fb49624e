// Small text files in the app's document folder, read and written at once. Every operation can throw.
import { File, Paths } from 'expo-file-system';

const fileOf = (name: string) => new File(Paths.document, name);
/** A new version lies here until it is whole. */
const nextOf = (name: string) => fileOf(`${name}.next`);

/** null when there is no such file. */
export function readDocument(name: string): string | null {
  const file = completed(name);
  return file.exists ? file.textSync() : null;
}

/** Replaces the file as a whole: what it held is still there when this fails, or when the app ends meanwhile. */
export function writeDocument(name: string, text: string) {
  const file = completed(name);
  const next = nextOf(name);
  try {
    next.write(text);
  } catch (error) {
    if (next.exists) next.delete();
    throw error;
  }
  next.moveSync(file, { overwrite: true });
}

export function deleteDocument(name: string) {
  for (const file of [nextOf(name), fileOf(name)]) if (file.exists) file.delete();
}

/** Gives a file that makes no sense another name, so that no write replaces what can perhaps be saved. */
export function setDocumentAside(name: string) {
  const file = completed(name);
  if (file.exists) file.moveSync(fileOf(`${name}.unreadable`), { overwrite: true });
}

/** Android deletes the old version before it renames the new one. Where the app ended in between, that is done now. */
function completed(name: string): File {
  const file = fileOf(name);
  const next = nextOf(name);
  if (!file.exists && next.exists) next.moveSync(file);
  return file;
}
