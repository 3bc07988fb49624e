import { shareAsync } from 'expo-sharing';

import { setConnection } from '@/core/hub/client/connection';
import { forgetCachedFiles } from '@/platform/cached-files';

import { cachedFileName, chatFileAddress, fileHeaders, openChatFiles } from './chat-files';
import { showPictures } from './picture-pages';

/** Where the phone keeps the pictures that it has shown, by the end of their key. */
const mockShown = new Map<string, string>();

jest.mock('expo-image', () => ({
  Image: {
    clearDiskCache: async () => true,
    clearMemoryCache: async () => true,
    getCachePathAsync: async (key: string) => mockShown.get(key.split(' ').at(-1)!) ?? null,
  },
}));
jest.mock('expo-sharing', () => ({ shareAsync: jest.fn(async () => {}) }));
jest.mock('./picture-pages', () => ({ showPictures: jest.fn() }));

/** The phone's files by address, and what the network does with a download. */
const mockFiles = new Map<string, string>();
const mockDownload = jest.fn<Promise<string>, [string, object]>();

jest.mock('expo-file-system', () => {
  class Entry {
    uri: string;
    constructor(...parts: (string | { uri: string })[]) {
      this.uri = parts.map((part) => (typeof part === 'string' ? part : part.uri)).join('/');
    }
    get exists() {
      return this.files.length > 0;
    }
    get files() {
      return [...mockFiles.keys()].filter((uri) => `${uri}/`.startsWith(`${this.uri}/`));
    }
    create() {}
    delete() {
      for (const uri of this.files) mockFiles.delete(uri);
    }
    async copy(to: Entry) {
      mockFiles.set(to.uri, mockFiles.get(this.uri)!);
    }
    async move(to: Entry) {
      await this.copy(to);
      this.delete();
    }
    static createDownloadTask = (address: string, to: Entry, options: object) => ({
      async downloadAsync() {
        mockFiles.set(to.uri, 'half');
        mockFiles.set(to.uri, await mockDownload(address, options));
      },
    });
  }
  return { File: Entry, Directory: Entry, Paths: { cache: { uri: 'cache:' } } };
});

const pictures = [
  { id: '1', name: 'a.png' },
  { id: '2', name: 'b [1].png' },
];
const second = 'cache:/hub-files/chat-files/2-b%20%5B1%5D.png';

beforeEach(() => {
  jest.clearAllMocks();
  mockFiles.clear();
  mockDownload.mockResolvedValue('whole');
  setConnection({ hub: 'https://hub.test', token: 'secret' });
});

test('pictures open at the chosen one before they come, and each is downloaded once, with the session', async () => {
  await openChatFiles(pictures, 1);
  const opened = jest.mocked(showPictures).mock.lastCall![0];
  expect(opened.first).toBe(1);
  expect(mockDownload).not.toHaveBeenCalled();

  const { bring } = opened.pictures[1]!;
  await Promise.all([bring(), bring()]);
  expect(await bring()).toMatchObject({ uri: second });
  expect(mockDownload.mock.calls).toMatchObject([
    ['https://hub.test/api/v1/attachments/2', { headers: { Cookie: 'orvane_session=secret' } }],
  ]);
  expect([...mockFiles]).toEqual([[second, 'whole']]);
});

test('a picture that was shown small is not downloaded again', async () => {
  mockShown.set('https://hub.test/api/v1/attachments/2', '/cache/shown.0');
  mockFiles.set('file:///cache/shown.0', 'seen');
  await openChatFiles(pictures, 1);
  await jest.mocked(showPictures).mock.lastCall![0].pictures[1]!.bring();
  expect(mockFiles.get(second)).toBe('seen');
  expect(mockDownload).not.toHaveBeenCalled();
  mockShown.clear();
});

test.each([
  ['java.net.UnknownHostException: Unable to resolve host "hub.test"', 'The file could not be downloaded.'],
  ['Unable to download a file: HTTP 404', 'The server answered 404.'],
])('a download that fails with %j leaves nothing behind and is tried again', async (cause, told) => {
  mockDownload.mockRejectedValueOnce(
    new Error(`Call to function 'FileSystemDownloadTask.start' has been rejected.\n→ Caused by: ${cause}`),
  );
  const files = [{ id: '1', name: 'a.pdf' }, ...pictures];
  await expect(openChatFiles(files, 0)).rejects.toThrow(told);
  expect([...mockFiles.keys()]).toEqual([]);
  await openChatFiles(files, 0);
  expect([...mockFiles]).toEqual([['cache:/hub-files/chat-files/1-a.pdf', 'whole']]);
});

test('a name that Android would refuse loses its middle', async () => {
  await openChatFiles([{ id: '7', name: `${'長'.repeat(90)}.pdf` }], 0);
  const name = decodeURIComponent([...mockFiles.keys()][0]!.replace('cache:/hub-files/chat-files/', ''));
  expect(name).toMatch(/^7-長+\.pdf$/);
  expect(Buffer.byteLength(name)).toBeLessThanOrEqual(255);
});

test('the hub’s type tells a picture whose name does not', async () => {
  await openChatFiles([{ id: '7', name: 'scan', content_type: 'image/png' }], 0);
  expect(showPictures).toHaveBeenCalledTimes(1);
  await openChatFiles([{ id: '8', name: 'scan', content_type: 'application/pdf' }], 0);
  expect(shareAsync).toHaveBeenCalledWith('cache:/hub-files/chat-files/8-scan');
});

test('nothing to open is no error', () => expect(openChatFiles([], 0)).resolves.toBeUndefined());

test('addresses, names and headers', () => {
  expect(chatFileAddress('https://hub.test//', '7')).toBe('https://hub.test/api/v1/attachments/7');
  expect(cachedFileName({ id: '7', name: 'a/b:c\\d.txt' })).toBe('7-a_b_c_d.txt');
  expect(cachedFileName({ id: '7', name: '' })).toBe('7-file');
  setConnection({ hub: 'https://hub.test', token: null });
  expect(fileHeaders()).toEqual({});
});

test('nothing is left of them once an account has signed out', async () => {
  await openChatFiles([{ id: '1', name: 'a.pdf' }], 0);
  expect(mockFiles.size).toBe(1);
  await forgetCachedFiles();
  expect(mockFiles.size).toBe(0);
});
