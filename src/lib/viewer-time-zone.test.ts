import { setTimeZone } from 'local-hub/testing/clock';

import { viewerTimeZone } from './viewer-time-zone';

test('the phone’s time zone has a name, whatever the phone says', () => {
  setTimeZone('America/New_York');
  expect(viewerTimeZone()).toBe('America/New_York');
  const format = jest.spyOn(Intl, 'DateTimeFormat').mockImplementation(() => {
    throw new RangeError('No such zone.');
  });
  expect(viewerTimeZone()).toBe('UTC');
  format.mockRestore();
});
