import { File } from 'expo-file-system';
import { launchImageLibraryAsync } from 'expo-image-picker';

import { ownCopy, pickMedia } from './pick-files';

jest.mock('expo-image-picker', () => ({ launchImageLibraryAsync: jest.fn() }));
jest.mock('expo-file-system', () => ({ File: jest.fn(() => ({ size: 6 })), Paths: {} }));

test.each([
  ['image', 'file:///1.jpeg', 'image/heic', 'IMG_1.heic', 'image/jpeg', 'IMG_1.jpg'],
  ['image', 'file:///1.gif', 'image/gif', 'wave.gif', 'image/jpeg', 'wave.jpg'],
  ['image', 'file:///1.png', 'image/png', 'wave.png', 'image/png', 'wave.png'],
  ['image', 'file:///1.jpeg', 'image/jpeg', 'IMG_1.JPG', 'image/jpeg', 'IMG_1.JPG'],
  ['image', 'data:image/gif;base64,R0lG', 'image/gif', 'wave.gif', 'image/gif', 'wave.gif'],
  ['video', 'file:///1.mp4', 'video/mp4', 'wave.mp4', 'video/mp4', 'wave.mp4'],
])('of a picked %s at %s of the type %s, %s, it says what it is now', async (kind, uri, had, called, type, name) => {
  const assets = [{ type: kind, uri, mimeType: had, fileName: called, fileSize: 24 }];
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({ canceled: false, assets } as never);
  expect(await pickMedia()).toEqual([{ uri, type, name, size: uri.startsWith('file:') ? 6 : 24 }]);
});

test('a chosen file that its owner does not open fails before it goes out', async () => {
  const copy = () => Promise.reject(new Error('Unable to open input stream for URI: content://1'));
  jest.mocked(File).mockReturnValue({ copy } as never);
  await expect(ownCopy('content://1', 'file-1')).rejects.toThrow('The file could not be opened.');
});
