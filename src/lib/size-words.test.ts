import { bytes, fileSize, formatBytes, formatPageSize, formatSize, vaultSize } from './size-words';

const KB = 1024;
const MB = KB ** 2;
const GB = KB ** 3;

// In a message, in a mail, in the vault, of a page, of a company, of a device.
test.each([
  [1, '1 byte', '1 B', '1 B', 'under 1 KB', '1 B', '1 B'],
  [KB - 1, '1023 bytes', '1023 B', '1023 B', 'under 1 KB', '1023 B', '1023 B'],
  [1.5 * KB, '1.5 KB', '2 KB', '1.5 KB', '2 KB', '1.5 KB', '1.5 KB'],
  [10 * KB, '10.0 KB', '10 KB', '10.0 KB', '10 KB', '10 KB', '10 KB'],
  [MB - 1, '1024.0 KB', '1024 KB', '1024.0 KB', '1024 KB', '1024 KB', '1024 KB'],
  [5 * MB, '5.0 MB', '5.0 MB', '5.00 MB', '5120 KB', '5.0 MB', '5 MB'],
  [5 * GB, '5.0 GB', '5120.0 MB', '5120.00 MB', '5242880 KB', '5.0 GB', '5 GB'],
  [3 * KB * GB, '3072.0 GB', '3145728.0 MB', '3145728.00 MB', '3221225472 KB', '3.0 TB', '3 TB'],
])('%d bytes', (size, ...words) => {
  const writers = [formatSize, fileSize, vaultSize, formatPageSize, formatBytes, bytes];
  expect(writers.map((write) => write(size))).toEqual(words);
});

test('a reading below nothing counts as nothing, and one beyond all units stays in the last', () => {
  expect([-4, 2 * KB ** 6].map(bytes)).toEqual(['0 B', '2048 PB']);
});
