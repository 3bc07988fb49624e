import { formatShare, percent } from './percent-words';

test.each([
  [0, '0.0%', '0%'],
  [0.05, '<0.1%', '0.1%'],
  [0.44, '0.4%', '0.4%'],
  [0.96, '1.0%', '1%'],
  [57.5, '57.5%', '58%'],
])('%d of a hundred was used as %s, and fills a device to %s', (share, used, full) =>
  expect([formatShare(share), percent(share)]).toEqual([used, full]),
);
