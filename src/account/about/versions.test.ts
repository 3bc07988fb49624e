/*
 * Checks the texts of versions for both kinds of client, the phone and the browser. One set of hub
 * facts serves both, so a change to the shared hub lines shows in each.
 */
import type { Machine } from '@/core/hub/machine';

import { phoneDetails, runnersOf, splitVersion } from './versions';
import { aboutDetails } from './web-page/versions';

/**
 * Each machine stands for a case: "server" is not the person's own and drops out, and "attic" has
 * no version.
 */
const machines = [
  { id: '1', name: 'studio', version: '2.3.0', online: true, mine: true },
  { id: '2', name: 'server', version: '2.3.0', online: true, mine: false },
  { id: '3', name: 'attic', version: '', online: false, mine: true },
] as Machine[];
/**
 * The id '3' makes "attic" the asking device, so it moves from last to first.
 */
const hub = { hub: '2.3.1+118', hubUrl: 'https://hub.test', runners: runnersOf(machines, '3') };

test('the build of a version stands behind its first plus', () => {
  expect(splitVersion('2.3.1+118+a')).toEqual({ version: '2.3.1', build: '118+a' });
  expect(splitVersion('2.3.1')).toEqual({ version: '2.3.1', build: '' });
});

// The second half has nothing known: a build of 0 drops the brackets, and the hub line ends in a
// bare space.
test('a bug report from the phone names every version', () => {
  expect(phoneDetails({ ...hub, app: '1.4.0', build: 52, phone: 'android 34' })).toBe(
    [
      'Orvane phone app 1.4.0 (build 52)',
      'Hub 2.3.1 (build 118) at https://hub.test',
      'Runner on attic (this device): unknown',
      'Runner on studio: 2.3.0',
      'Phone: android 34',
    ].join('\n'),
  );
  const unknown = { hub: '', hubUrl: '', runners: [], app: '1.4.0', build: 0, phone: 'android 34' };
  expect(phoneDetails(unknown)).toBe('Orvane phone app 1.4.0\nHub \nPhone: android 34');
});

// With no runners the hub takes one line, which is all that ".*" can match, as a dot stops at a
// line break.
test('one from a browser names the browser', () => {
  const details = { ...hub, runners: [], app: '', update: '', userAgent: 'Firefox/127.0' };
  expect(aboutDetails(details)).toBe(
    'Orvane web app\nHub 2.3.1 (build 118) at https://hub.test\nBrowser: Firefox/127.0',
  );
  expect(aboutDetails({ ...details, app: '2.0.0+7', update: '2.1 is out' })).toMatch(
    /^Orvane app 2\.0\.0 \(build 7\)\n.*\nUpdate: 2\.1 is out\n/,
  );
});
