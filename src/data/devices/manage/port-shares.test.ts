/*
 * Pins down how typed text becomes a port or a request to share one, when a share is over, and
 * which local address leads to it.
 */
import { isLive, localPortOf, localUrl, parsePort, parseShareQuery } from './port-shares';

// Both ends of the range, 1024 and 65535, are accepted, and their outer neighbours are not.
test.each([
  [' 1024 ', 1024],
  ['65535', 65_535],
  ['1023', undefined],
  ['65536', undefined],
  ['12a', undefined],
  ['123456', undefined],
  ['', undefined],
])('the port "%s"', (text, port) => expect(parsePort(text)).toBe(port));

// Case and outer spaces don't matter, but spaces inside a device name are kept. A port out of
// range spoils the whole request.
test.each([
  ['3000', { port: 3000 }],
  [' Share port 8080 ON my  laptop ', { port: 8080, device: 'my  laptop' }],
  ['share 8080 of bench', { port: 8080, device: 'bench' }],
  ['port 8080', { port: 8080 }],
  ['port 80', undefined],
  ['70000', undefined],
  ['8080 in bench', undefined],
  ['share8080', undefined],
])('"%s" asks for %j', (text, request) => expect(parseShareQuery(text)).toEqual(request));

test('a share ends when it is stopped or its time is over', () => {
  const now = Date.parse('2026-06-10T12:00:00Z');
  const expires = (expires_at: string) => ({ expires_at });
  expect(isLive({}, now)).toBe(true);
  expect(isLive(expires('2026-06-10T12:00:01Z'), now)).toBe(true);
  // The moment of expiry itself already counts as over.
  expect(isLive(expires('2026-06-10T12:00:00Z'), now)).toBe(false);
  expect(isLive({ stopped_at: '2026-06-10T11:00:00Z' }, now)).toBe(false);
});

test('the port that was free is the one to call', () => {
  // A bound port of 0 falls back to the local port; any other, like 3001 below, wins over it.
  expect(localPortOf({ local_port: 3000, bound_port: 0 })).toBe(3000);
  expect(localUrl({ local_port: 3000, bound_port: 3001 })).toBe('http://localhost:3001');
});
