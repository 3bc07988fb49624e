/*
 * Checks sizes around the steps of 1024, where one byte below a megabyte still reads "1024.0 KB".
 */
import { formatSize } from './file-size';

test.each([
  [0, '0 bytes'],
  [1, '1 byte'],
  [1023, '1023 bytes'],
  [1024, '1.0 KB'],
  [1536, '1.5 KB'],
  [1024 ** 2 - 1, '1024.0 KB'],
  [20 * 1024 ** 2, '20.0 MB'],
  [3 * 1024 ** 4, '3072.0 GB'],
])('%d bytes read "%s"', (bytes, words) => expect(formatSize(bytes)).toBe(words));
