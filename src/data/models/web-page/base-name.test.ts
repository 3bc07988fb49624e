/*
 * Checks `baseName` with both separators, a trailing slash and the root.
 */
import { baseName } from './base-name';

test.each([
  ['/home/ada/web/', 'web'],
  ['C:\\work\\web', 'web'],
  ['web', 'web'],
  ['/', '/'],
])('the last name of %s is %s', (path, name) => expect(baseName(path)).toBe(name));
