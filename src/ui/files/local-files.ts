// Files of the hub on the phone: kept in the cache, and handed to the phone's other apps.
import { randomUUID } from 'expo-crypto';
import type { Directory } from 'expo-file-system';
import { File } from 'expo-file-system';
import { Image } from 'expo-image';
import { startActivityAsync } from 'expo-intent-launcher';
import { shareAsync } from 'expo-sharing';

import { untilStalled } from '@/lib/until-stalled';
import { cacheFolder } from '@/platform/cached-files';
import { downloadFile } from '@/platform/download-file';
import { pictureKey } from '@/ui/components/marks/hub-image';

export interface LocalFile {
  uri: string;
}

const running = new Map<string, Promise<LocalFile>>();

/**
 * The file of this name in a folder of the cache. It is downloaded if it is not there. A download has another name
 * until it is complete, as half a file would stay when the network breaks off.
 */
export async function cachedFile(
  folder: string,
  name: string,
  address: string,
  headers: Record<string, string>,
): Promise<LocalFile> {
  const directory = cacheFolder(folder);
  const file = fileIn(directory, name);
  if (file.exists) return file;
  let download = running.get(file.uri);
  if (!download) {
    download = downloadTo(file, directory, address, headers).finally(() => running.delete(file.uri));
    running.set(file.uri, download);
  }
  return download;
}

/** For a file that may have changed on the hub: the next `cachedFile` downloads it again. */
export function forgetFile(folder: string, name: string) {
  const file = fileIn(cacheFolder(folder), name);
  if (file.exists) file.delete();
}

// The name is encoded here. Given to `File` as a part of its own, it would keep its "[" and "|", and Android would refuse
// the address.
const fileIn = (directory: Directory, name: string) =>
  new File(`${directory.uri}/${encodeURIComponent(fitting(name))}`);

const LONGEST_NAME = 255;

/**
 * Android refuses names that are longer, counted in bytes. The middle is cut, as the ends tell which file it is, and of
 * what type.
 */
function fitting(name: string): string {
  const letters = [...name];
  while (new TextEncoder().encode(letters.join('')).length > LONGEST_NAME) letters.splice(letters.length / 2, 1);
  return letters.join('');
}

async function downloadTo(file: File, directory: Directory, address: string, headers: Record<string, string>) {
  directory.create({ intermediates: true, idempotent: true });
  const part = new File(directory, `${randomUUID()}.part`);
  try {
    // A picture that was shown small has come whole already.
    const shown = await Image.getCachePathAsync(pictureKey(address));
    if (shown) await new File(`file://${shown}`).copy(part);
    else await untilStalled((signal, onProgress) => downloadFile(address, part, { headers, signal, onProgress }));
    await part.move(file);
    return file;
  } catch (error) {
    if (part.exists) part.delete();
    throw error;
  }
}

/** Writes Base64 as a file in a folder of the cache, over one of the same name. A phone tells the type by the name. */
export function writtenFile(folder: string, name: string, base64: string, _type: string): LocalFile {
  const directory = cacheFolder(folder);
  directory.create({ intermediates: true, idempotent: true });
  const file = fileIn(directory, name);
  file.create({ overwrite: true });
  file.write(base64, { encoding: 'base64' });
  return file;
}

export const shareFile = ({ uri }: LocalFile) => shareAsync(uri);

const VIEW = 'android.intent.action.VIEW';
const GRANT_READ = 1;

/**
 * Android knows types by the ends of names. It would take TypeScript for a film, and offer to install a package, which it
 * lets this app do for its own updates.
 */
const OTHER_TYPES = new Map([
  ['ts', 'text/plain'],
  ['apk', 'application/octet-stream'],
]);

/** Opens the file in an app that shows its type. If the phone has none, the file can be shared. */
export async function openElsewhere(file: LocalFile) {
  const type = OTHER_TYPES.get(file.uri.split('.').at(-1)!.toLowerCase());
  try {
    await startActivityAsync(VIEW, { data: new File(file.uri).contentUri, type, flags: GRANT_READ });
  } catch {
    await shareFile(file);
  }
}
