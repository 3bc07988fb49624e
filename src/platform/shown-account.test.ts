import { firstAccount, resetShownAccount, scopedKey, showAccount } from './shown-account';
import { withAccount } from './web-page/shown-account';
import { giveWebStorage } from './test-storage';

afterEach(resetShownAccount);

test('on the phone all accounts share their keys', () => {
  showAccount('ada');
  showAccount('ben');
  expect([firstAccount(), scopedKey('orvane.drafts')]).toEqual([null, 'orvane.drafts']);
});

test('with web storage only the first account keeps the plain keys', () => {
  giveWebStorage();
  showAccount('ada');
  expect(scopedKey('orvane.drafts')).toBe('orvane.drafts');
  showAccount('ben');
  expect(['orvane.drafts', 'other'].map(scopedKey)).toEqual(['orvane@ben.drafts', 'orvane@ben.other']);
  resetShownAccount();
  expect(scopedKey('orvane.drafts')).toBe('orvane@pending.drafts');
});

test('an address names the account once one is shown', () => {
  expect(withAccount('/live')).toBe('/live');
  showAccount('a&b');
  expect(['/live', '/live?kind=device'].map(withAccount)).toEqual([
    '/live?orvane_account=a%26b',
    '/live?kind=device&orvane_account=a%26b',
  ]);
});
