/*
 * Checks the rules by which the app orders versions, picks the hub's address, believes a manifest,
 * offers a release and times its checks. The functions under test get the clock, the running
 * version and the skipped one as arguments, so nothing is mocked.
 */
import { decide, dueForCheck, manifestAddress, manifestOf, readRelease } from './releases';
import { compareVersions, isNewer, isVersion } from './versions';

const HUB = 'https://hub.test';
/**
 * Valid, but at two limits: the checksum is in capitals, which must come out lowered, and the size
 * is the largest allowed, so one byte more is refused.
 */
const manifest = {
  version: '1.5.0+77',
  platform: 'android-arm64',
  url: 'https://hub.test/packages/77',
  sha256: 'AB'.repeat(32),
  size: 512 * 1024 * 1024,
};

// Parts compare as numbers, so 10 beats 9, and what follows the plus sign does not count. Text
// that is no version ranks below any version and level with other such text.
test.each([
  ['1.10.0', '1.9.9', 1],
  ['1.2.3+a', '1.2.3+b', 0],
  ['1.2.3', '1.2.4', -1],
  ['dev', '1.0.0', -1],
  ['1.0.0', '1.0', 1],
  ['dev', '01.2.3', 0],
])('%s compared with %s gives %d', (a, b, order) => {
  expect(compareVersions(a, b)).toBe(order);
  // Being ahead is not enough: 1.0.0 ranks above "1.0", yet is not newer, since "1.0" is no
  // version.
  expect(isNewer(a, b)).toBe(order > 0 && isVersion(b));
});

test.each(['01.2.3', '1.2', '1.2.3-beta', '1.2.3+', ' 1.2.3', '1.2.3\n', '1234567890.0.0', `1.2.3+${'a'.repeat(65)}`])(
  '%j is no version',
  (text) => expect(isVersion(text)).toBe(false),
);

test.each([
  ['HTTPS://Hub.test:8443/some/path?x#y', false, 'https://hub.test:8443'],
  ['http://10.0.2.2:4600', true, 'http://10.0.2.2:4600'],
  ['http://hub.test', false, null],
  ['https://hub.test@evil.test', false, null],
  ['ftp://hub.test', true, null],
  ['', true, null],
])('a hub at %j, plain HTTP allowed: %j, is asked at %j', (hub, allowHttp, origin) => {
  // Null passes through; otherwise the origin keeps its port and loses its path.
  const address = origin && `${origin}/api/v1/releases/latest?platform=android-arm64`;
  expect(manifestAddress(hub, allowHttp)).toBe(address);
});

test('a believed manifest survives being kept', () => {
  const release = readRelease({ ...manifest, notes: 7 }, HUB)!;
  expect(release).toEqual({
    version: '1.5.0+77',
    url: manifest.url,
    sha256: 'ab'.repeat(32),
    size: manifest.size,
    notes: '',
    publishedAt: '',
  });
  // The trip through JSON stands for being stored and read again.
  expect(readRelease(JSON.parse(JSON.stringify(manifestOf(release))), HUB)).toEqual(release);
});

// Each row spoils one field of a manifest that is otherwise believed, so that field alone must
// cause the refusal.
test.each([
  { url: 'https://other.test/packages/77' },
  { url: 'https://hub.test:444/packages/77' },
  { url: 'https://hub.test@other.test/' },
  { url: 'http://hub.test/packages/77' },
  { url: '/packages/77' },
  { platform: 'linux-x64' },
  { version: 'latest' },
  { sha256: 'ab'.repeat(31) },
  { sha256: `${'ab'.repeat(32)}\n` },
  { size: 0 },
  { size: 1.5 },
  { size: '10' },
  { size: manifest.size + 1 },
])('a manifest with %j is not believed', (change) => expect(readRelease({ ...manifest, ...change }, HUB)).toBeNull());

// Skipping 1.5.0 also covers 1.5.0+77, as the build part is not compared. Skipping 1.4.9 does not
// hold back a later version.
test.each([
  ['1.4.0', null, 'offer'],
  ['1.4.0', '1.5.0', 'none'],
  ['1.4.0', '1.4.9', 'offer'],
  ['1.5.0', null, 'none'],
  ['dev', null, 'none'],
])('running %s with %s skipped, 1.5.0+77 is: %s', (running, skipped, kind) => {
  const release = readRelease(manifest, HUB);
  expect(decide({ release, running, skipped }).kind).toBe(kind);
});

test.each([
  ['never', null, false, true],
  ['2 h 59 min ago', -179, false, false],
  ['3 h ago', -180, false, true],
  ['in the future', 1, false, true],
  ['just now, but the person asks', 0, true, true],
])('last checked %s', (_when, minutes, forced, due) => {
  // Minutes count from this fixed moment: -179 is one minute short of three hours, and -180 is
  // exactly due.
  const now = 1e12;
  expect(dueForCheck(minutes === null ? null : now + minutes * 60_000, now, forced)).toBe(due);
});
