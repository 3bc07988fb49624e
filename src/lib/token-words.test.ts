import { formatAssistTokens, formatTokens, formatUsageTokens } from './token-words';

// In a session, in usage and reports, in the issue assistant.
test.each([
  [999, '999', '999', '999'],
  [1000, '1k', '1K', '1.0k'],
  [1049, '1k', '1K', '1.0k'],
  [2050, '2.1k', '2.1K', '2.1k'],
  [9999, '10k', '10K', '10.0k'],
  [12_345, '12.3k', '12.3K', '12k'],
  [999_990, '1000k', '1000K', '1000k'],
  [12_345_678, '12.3M', '12.3M', '12346k'],
  [2e9, '2000M', '2B', '2000000k'],
])('%d tokens', (count, ...words) => {
  expect([formatTokens, formatUsageTokens, formatAssistTokens].map((write) => write(count))).toEqual(words);
});

test('a difference may be less than nothing', () => {
  expect([999.4, -2000].map(formatUsageTokens)).toEqual(['999', '-2K']);
});
