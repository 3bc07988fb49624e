/*
 * Checks two pure helpers of the approval: the one that reads a typed code, and the one that names
 * a device by its user agent.
 */
import { describeDevice } from './describe-device';
import { typedPhoneCode } from './phone-code';

// Case and outer spaces do not matter, but the length does: seven or nine letters give null, and
// so does an "ä".
test.each([
  ['abcd efgh', 'ABCD-EFGH'],
  [' ABCD-2345 ', 'ABCD-2345'],
  ['ABCD-EFG', null],
  ['ABCD-EFGHI', null],
  ['äbcd efgh', null],
])('%j is the code %s', (text, code) => expect(typedPhoneCode(text)).toBe(code));

const WEBKIT = 'AppleWebKit/537.36 (KHTML, like Gecko)';

// Many strings name several systems or browsers, so the order of checks counts: Edge also says
// Chrome and Safari, Android says Linux, and an iPhone says Mac OS X. An unknown text is cut to 40
// characters.
test.each([
  ['okhttp/4.12.0', 'Orvane app on Android', true],
  ['Orvane/52 CFNetwork/1490.0.4 Darwin/23.2.0', 'Orvane app on iPhone', true],
  ['Go-http-client/1.1', 'Orvane app on a computer', false],
  [
    `Mozilla/5.0 (Windows NT 10.0; Win64; x64) ${WEBKIT} Chrome/126.0 Safari/537.36 Edg/126.0`,
    'Edge on Windows',
    false,
  ],
  [
    `Mozilla/5.0 (X11; Linux x86_64) ${WEBKIT} Orvane/2 Chrome/126.0 Electron/31 Safari/537.36`,
    'Orvane app on Linux',
    false,
  ],
  [`Mozilla/5.0 (Linux; Android 15; Pixel 9) ${WEBKIT} Chrome/126.0 Mobile Safari/537.36`, 'Chrome on Android', true],
  ['Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) Version/17.5 Mobile Safari/604.1', 'Safari on iPhone', true],
  ['Mozilla/5.0 (Macintosh; Intel Mac OS X 14.5; rv:127.0) Gecko/20100101 Firefox/127.0', 'Firefox on macOS', false],
  ['curl/8.7.1 for Windows', 'Windows', false],
  [`a robot that says more about itself than fits`, 'a robot that says more about itself than', false],
  ['', 'Unknown device', false],
])('%s is %s', (userAgent, name, phone) => expect(describeDevice(userAgent)).toEqual({ name, phone }));
