import type { DownloadOptions } from 'expo-file-system';
import { File } from 'expo-file-system';

/**
 * Downloads straight into a file. The phone's own errors name classes of its system, so people read these words
 * instead.
 */
export async function downloadFile(address: string, to: File, options: DownloadOptions): Promise<File> {
  try {
    return await File.downloadFileAsync(address, to, options);
  } catch (error) {
    const status = /has status: (\d+)/.exec(String(error))?.[1];
    throw new Error(status ? `The server answered ${status}.` : 'The file could not be downloaded.');
  }
}
