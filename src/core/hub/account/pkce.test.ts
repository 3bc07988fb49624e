/*
 * Checks the PKCE values with fixed octets in place of random ones, and how queries are read from
 * addresses.
 */
import { base64Url, newPkce, queryOf } from './pkce';
import { systemRandom } from './system-random';

// The example of RFC 7636, appendix B.
const OCTETS = [
  116, 24, 223, 180, 151, 153, 224, 37, 79, 250, 96, 125, 216, 173, 187, 186, 22, 212, 37, 77, 105, 214, 191, 240, 91,
  88, 5, 88, 83, 132, 141, 121,
];

test('a verifier and its challenge', async () => {
  // The state takes the first 16 of the same octets, so its first 21 characters equal the
  // verifier's.
  const bytes = (count: number) => Uint8Array.from(OCTETS).subarray(0, count);
  expect(await newPkce({ ...systemRandom, bytes })).toEqual({
    verifier: 'dBjftJeZ4CVP-mB92K27uhbUJU1p1r_wW1gFWFOEjXk',
    challenge: 'E9Melhoa2OwvFrEMTJguCHaoeK1t8URWbuGJSstw-cM',
    state: 'dBjftJeZ4CVP-mB92K27ug',
  });
  // Plain Base64 gives `//79` here.
  expect(base64Url(Uint8Array.of(255, 254, 253))).toBe('__79');
});

// The later `state` replaces `s=1`, and the empty pair is skipped.
test.each([
  ['http://a/?code=a%20b+c&state=s=1&flag&&state=t#code=other', { code: 'a b c', state: 't', flag: '' }],
  ['orvane://signed-in', {}],
])('the query of %s', (address, query) => expect(Object.fromEntries(queryOf(address))).toEqual(query));
