import type { DownloadTaskOptions } from 'expo-file-system';
import { File } from 'expo-file-system';

interface DownloadOptions extends DownloadTaskOptions {
  signal: AbortSignal;
}

/**
 * Downloads straight into a file, over what is there. The phone's own errors name classes of its system, so people read
 * these words instead.
 */
export async function downloadFile(address: string, to: File, options: DownloadOptions) {
  // A task that is cancelled while it writes never ends by itself.
  const cancelled = new Promise<never>((_, reject) => options.signal.addEventListener('abort', reject));
  try {
    // `File.downloadFileAsync` would give up after ten silent seconds.
    await Promise.race([File.createDownloadTask(address, to, options).downloadAsync(), cancelled]);
  } catch (error) {
    const status = /HTTP (\d+)/.exec(String(error))?.[1];
    throw new Error(status ? `The server answered ${status}.` : 'The file could not be downloaded.');
  }
}
