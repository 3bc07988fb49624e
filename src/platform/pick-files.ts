// The system's pickers. In a browser each of them opens the file chooser.
import { getDocumentAsync } from 'expo-document-picker';
import { Directory, File, Paths } from 'expo-file-system';
import type { ImagePickerResult } from 'expo-image-picker';
import { launchCameraAsync, launchImageLibraryAsync, requestCameraPermissionsAsync } from 'expo-image-picker';

export interface PickedFile {
  uri: string;
  type?: string;
  name?: string;
  size?: number;
}

const QUALITY = 0.85;

let open = 0;
/** Whether the person has left the app for one of them. */
export const isPicking = () => open > 0;

async function whileOpen<Result>(picked: Promise<Result>): Promise<Result> {
  open++;
  try {
    return await picked;
  } finally {
    open--;
  }
}

/** Whether the app may use the camera. Asks the person when they have not decided yet. */
export const mayUseCamera = async () => (await whileOpen(requestCameraPermissionsAsync())).granted;

export const takePhoto = async () =>
  mediaOf(await whileOpen(launchCameraAsync({ mediaTypes: ['images'], quality: QUALITY })));

export const pickMedia = async () =>
  mediaOf(
    await whileOpen(
      launchImageLibraryAsync({ mediaTypes: ['images', 'videos'], allowsMultipleSelection: true, quality: QUALITY }),
    ),
  );

/** The camera writes its photo into one of these. The others are left from when the app ended and none was taken. */
export const emptyPhotos = () =>
  new Directory(Paths.cache, 'ImagePicker')
    .list()
    .filter((file) => file.size === 0)
    .map(({ uri }) => uri);

/** Those of them that hold a photo by now. */
export const writtenPhotos = (uris: readonly string[]): PickedFile[] =>
  uris.flatMap((uri) => {
    const { size } = new File(uri);
    return size ? { uri, type: JPEG, size } : [];
  });

/** The app would stand still while the picker copied them: `ownCopy` does that later. */
export async function pickDocuments(): Promise<PickedFile[]> {
  const { assets } = await whileOpen(getDocumentAsync({ multiple: true, copyToCacheDirectory: false, base64: false }));
  return (assets ?? []).map(({ uri, mimeType, name, size }) => ({ uri, type: mimeType, name, size }));
}

/**
 * Gives the address of a copy in the cache, as other apps lend their files only for a while. Where none can be made,
 * the file can still be read at its own address: on a full phone, or when a cloud streams it, of which the copy is
 * empty. One that its owner does not open must not get that far: an upload that cannot open its file can end the app.
 */
export async function ownCopy(uri: string, name: string): Promise<string> {
  if (!uri.startsWith('content:')) return uri;
  const copy = new File(Paths.cache, name);
  const failure = await new File(uri).copy(copy, { overwrite: true }).catch(String);
  if (!failure && copy.size) return copy.uri;
  if (copy.exists) copy.delete();
  if (failure && !failure.includes('ENOSPC')) throw new Error('The file could not be opened.');
  return uri;
}

const JPEG = 'image/jpeg';

/**
 * The phone saves a picked picture anew, as JPEG unless it was a PNG, but still tells the old name, type and size. Agents
 * refuse a picture whose type is wrong.
 */
const mediaOf = ({ assets }: ImagePickerResult): PickedFile[] =>
  (assets ?? []).map(({ uri, mimeType, fileName, fileSize, type }) => {
    const told = { uri, type: mimeType, name: fileName ?? undefined, size: fileSize };
    if (!uri.startsWith('file:')) return told;
    const file = { ...told, size: new File(uri).size };
    if (type !== 'image' || mimeType === JPEG || /\.png$/i.test(uri)) return file;
    return { ...file, type: JPEG, name: file.name?.replace(/(\.\w+)?$/, '.jpg') };
  });
