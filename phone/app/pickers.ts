// The camera and the pickers of the system. Each is an app of its own, behind which this one waits in the background.
import type { Disk } from './disk';
import type { Realm } from './realm';

export interface ChosenFile {
  name: string;
  mimeType: string;
  buffer: Uint8Array;
}

export interface Picker {
  /** The phone keeps photos and videos for an app that it has ended meanwhile. */
  isForMedia: boolean;
  choose(files: ChosenFile[]): void;
}

export interface PickerParts {
  realm: Realm;
  disk: Disk;
  openPicker(picker: Picker): void;
  /** What was chosen while the app was not running. */
  keptMedia: ChosenFile[];
}

const PERMITTED = { status: 'granted', granted: true, canAskAgain: true, expires: 'never' };

export function pickers({ realm, disk, openPicker, keptMedia }: PickerParts) {
  const chosen = (isForMedia: boolean) => new Promise<ChosenFile[]>((choose) => openPicker({ isForMedia, choose }));
  const answer = (assets: object[]) => realm.copy(assets.length > 0 ? { canceled: false, assets } : { canceled: true });

  const media = (files: ChosenFile[]) =>
    answer(
      files.map(({ name, mimeType, buffer }) => {
        const [type, format] = mimeType.split('/');
        const extension = type === 'video' ? 'mp4' : (/png|gif|bmp|webp/.exec(format!)?.[0] ?? 'jpeg');
        const uri = disk.copyIn('ImagePicker', extension, buffer);
        return { type, uri, width: 0, height: 0, fileName: name, fileSize: buffer.length, mimeType };
      }),
    );
  const documents = (files: ChosenFile[]) =>
    answer(
      files.map(({ name, mimeType, buffer }) => {
        const uri = disk.copyIn('DocumentPicker', name.split('.').at(-1)!, buffer);
        return { name, uri, mimeType, size: buffer.length, lastModified: Date.now() };
      }),
    );

  const chooseMedia = async () => media(await chosen(true));
  return {
    images: {
      requestCameraPermissionsAsync: async () => realm.copy(PERMITTED),
      launchCameraAsync: chooseMedia,
      launchImageLibraryAsync: chooseMedia,
      getPendingResultAsync: async () => (keptMedia.length > 0 ? media(keptMedia.splice(0)) : null),
    },
    documents: { getDocumentAsync: async () => documents(await chosen(false)) },
  };
}
