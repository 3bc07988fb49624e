// Small text files in the app's document folder, read and written at once. Every operation can throw.
import { File, Paths } from 'expo-file-system';

const fileOf = (name: string) => new File(Paths.document, name);
/** Here a new version is written. It takes the place of the old one when it is complete. */
const nextOf = (name: string) => fileOf(`${name}.next`);

/** null when there is no such file. */
export function readDocument(name: string): string | null {
  const file = completed(name);
  return file.exists ? file.textSync() : null;
}

/** Replaces the whole file. If this fails, or if the app ends meanwhile, the old content is still there. */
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

/** Renames a file that cannot be understood, so that no write replaces what can perhaps be saved. */
export function setDocumentAside(name: string) {
  const file = completed(name);
  if (file.exists) file.moveSync(fileOf(`${name}.unreadable`), { overwrite: true });
}

/**
 * Android deletes the old version before it renames the new one. If the app ended in between, the new one is renamed
 * now.
 */
function completed(name: string): File {
  const file = fileOf(name);
  const next = nextOf(name);
  if (!file.exists && next.exists) next.moveSync(file);
  return file;
}
