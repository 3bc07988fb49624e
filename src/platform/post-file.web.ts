import type { PostFile } from './post-file-type';

/** Uses an `XMLHttpRequest`, as `fetch` does not tell how far an upload has come. */
export const postFile: PostFile = async (uri, { url, headers, onProgress, signal }) => {
  const file = await (await fetch(uri, { signal })).blob();
  signal.throwIfAborted();
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('POST', url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    request.upload.onprogress = ({ loaded, total }) => onProgress(loaded, total);
    request.onload = () => resolve({ status: request.status, body: request.responseText });
    request.onerror = () => reject(new Error('No answer came.'));
    request.onabort = () => reject(signal.reason);
    signal.addEventListener('abort', () => request.abort());
    request.send(file);
  });
};
