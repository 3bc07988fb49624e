// What the phone has of the hub's files and pictures. No other app can read it, but whoever signs in next could.
import { Directory, Paths } from 'expo-file-system';
import { Image } from 'expo-image';

const FILES = 'hub-files';

export const cacheFolder = (name: string) => new Directory(Paths.cache, FILES, name);

/** All accounts of the phone share these folders, so the others download again what they need. */
export async function forgetCachedFiles() {
  const files = new Directory(Paths.cache, FILES);
  if (files.exists) files.delete();
  await Promise.all([Image.clearDiskCache(), Image.clearMemoryCache()]);
}
