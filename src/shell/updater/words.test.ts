/*
 * Checks the words and numbers shown for an update from plain values, without a store or a hub.
 */
import { progressShare, progressText, rowStatus, versionTitle } from './words';

const MB = 1024 * 1024;
const release = { version: '1.5.0+77', url: '', sha256: '', size: 0, notes: '', publishedAt: '' };

// Just one ".0" at the end is dropped: 2.0.0 keeps its middle zero, and 3.0.10 stays whole.
test.each([
  ['1.4.0', 'Orvane 1.4'],
  ['2.0.0', 'Orvane 2.0'],
  ['3.10.0', 'Orvane 3.10'],
  ['3.0.10', 'Orvane 3.0.10'],
  ['1.4.2+7', 'Orvane 1.4.2'],
])('%s is called %s', (version, title) => expect(versionTitle(version)).toBe(title));

// Written bytes are rounded down and the total to the nearest, but to at least 1 MB. A total of -1
// gives the share 0.
test.each([
  [12.6 * MB, 48.4 * MB, '12 of 48 MB', 12.6 / 48.4],
  [0, 0.2 * MB, '0 of 1 MB', 0],
  [5 * MB, 4 * MB, '5 of 4 MB', 1],
  [5 * MB, -1, '5 of 1 MB', 0],
])('%d of %d bytes read %s', (written, total, text, share) => {
  expect(progressText(written, total)).toBe(text);
  expect(progressShare(written, total)).toBeCloseTo(share);
});

test('the row says how the app stands', () => {
  expect(rowStatus({ kind: 'offer', release }, false, 1)).toBe('Orvane 1.5 is out');
  expect(rowStatus({ kind: 'failed', release: null, message: 'The hub answered 500.' }, true, 1)).toMatch('500');
  expect(rowStatus({ kind: 'idle' }, true, 1)).toBe('Up to date');
  expect(rowStatus({ kind: 'idle' }, true, null)).toBe('Not checked yet');
  expect(rowStatus({ kind: 'idle' }, false, 1)).toBe('Not checked yet');
});
