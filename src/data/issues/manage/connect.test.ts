/*
 * Checks the links, the request and the questions of connecting GitHub and the trackers by what
 * the functions return, and that postManifest throws where there is no web page.
 */
import { accessLink, companiesUsing, manifestRequest, personConnectHref, postManifest } from './connect-github';
import { disconnectQuestion, moveQuestion } from './connect-trackers';

test.each([
  [undefined, 'https://github.test/install', undefined],
  ['https://github.test/a', undefined, { href: 'https://github.test/a', newTab: true }],
  ['https://github.test/a', '/github/connect', { href: '/github/connect?install=1', newTab: false }],
])('more repositories for %s, with %s', (href, installUrl, link) => {
  expect(accessLink(href, installUrl)).toEqual(link);
});

test('the request for an app on GitHub names only what was filled in', () => {
  // The name is a single blank here, so it is left out like the replace of false.
  expect(manifestRequest(' tidewater ', ' ', false)).toEqual({ organization: 'tidewater' });
  expect(manifestRequest('', 'Orvane', true)).toEqual({ name: 'Orvane', replace: true });
  expect(personConnectHref('/connect', '/settings?a=1')).toBe('/connect?return=%2Fsettings%3Fa%3D1');
  expect([0, 1, 2].map(companiesUsing)).toEqual(['No company yet', '1 company', '2 companies']);
  // The call stands inside a function so that expect can catch what it throws.
  expect(() => postManifest('https://github.test', '{}')).toThrow('web page');
});

test('questions name the tracker', () => {
  // The full stop and blank after Linear pin the label to the end of a sentence.
  expect(moveQuestion('linear', 'Tides')).toMatch(/^Move the issues of Tides to Orvane\?.* Linear\. /);
  expect(disconnectQuestion('jira', 'Tides')).toMatch(/^Disconnect Tides from Jira\?/);
});
