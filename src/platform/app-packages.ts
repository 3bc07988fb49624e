// Packages of the app itself: how an update is fetched, looked into and handed to the system.
import { requireOptionalNativeModule } from 'expo';
import { Directory, File } from 'expo-file-system';

import { downloadFile } from './download-file';

export interface PackageFacts {
  sha256: string;
  /** For a file that is no package, the name and the version are empty. */
  packageName: string;
  versionName: string;
  versionCode: number | null;
  /** The certificates of those who signed it. */
  signers: string[];
}

/** The app's own native module. Files are given as "file://" addresses. */
interface OrvaneUpdater {
  canInstall(): boolean;
  /** Opens the system's installer. */
  install(file: string): void;
  /** Opens the page on which the person lets this app install packages. */
  openInstallSettings(): void;
  inspect(file: string): Promise<PackageFacts>;
  ownSigners(): Promise<string[]>;
  /** A folder that holds nothing but the download. No other app can write there. */
  updatesDirectory(): string;
}

/** null where the app cannot install updates, as in a browser. */
export const updater = requireOptionalNativeModule<OrvaneUpdater>('OrvaneUpdater');

export interface DownloadOptions {
  signal: AbortSignal;
  /** `total` is not above 0 when the server does not say it. */
  onProgress: (written: number, total: number) => void;
}

/**
 * Downloads a package and gives its address on the phone. The last package is deleted first, so that there is never
 * more than one.
 */
export async function downloadPackage(url: string, name: string, { signal, onProgress }: DownloadOptions) {
  deletePackages();
  const file = new File(updater!.updatesDirectory(), name);
  await downloadFile(url, file, {
    signal,
    onProgress: ({ bytesWritten, totalBytes }) => onProgress(bytesWritten, totalBytes),
  });
  return file.uri;
}

export function deletePackages() {
  for (const entry of new Directory(updater!.updatesDirectory()).list()) entry.delete();
}
