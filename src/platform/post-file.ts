import { File } from 'expo-file-system';

import type { PostFile } from './post-file-type';

/** Streams the file, so that a video need not fit into memory. */
export const postFile: PostFile = (uri, { url, headers, onProgress, signal }) =>
  new File(uri).upload(url, {
    headers,
    signal,
    onProgress: ({ bytesSent, totalBytes }) => onProgress(bytesSent, totalBytes),
  });
