/*
 * Plays one story on the test hub: load the notices, read one, mute it, then read them all. The
 * steps share one cache and one hub, so each expected count depends on the changes before it.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { useReadAllNotices, useUpdateNotice } from './changes';
import { noticesQuery } from './queries';

const phone = testPhone('p-mara');
const { show, change } = testScreen(phone);
const unread = () => phone.client.getQueryData(noticesQuery().queryKey)?.unread;

test('notices are read, muted and counted', async () => {
  // Both lists are on show, which is why the change below is followed by two fetches of the same
  // path.
  await show(noticesQuery(), noticesQuery(true));
  const { notices = [] } = phone.client.getQueryData(noticesQuery().queryKey) ?? {};
  expect(phone.client.getQueryData(noticesQuery(true).queryKey)?.notices.length).toBeGreaterThan(notices.length);
  const id = notices[0]!.id;

  const { asked } = await change(useUpdateNotice, { id, read: true });
  expect(asked).toEqual([`PATCH /notices/${id}`, 'GET /notices', 'GET /notices']);
  expect(unread()).toBe(2);
  await change(useUpdateNotice, { id, mute: 'clears' });
  // The muted notice is still first in the list, as muting does not settle it.
  expect(phone.client.getQueryData(noticesQuery().queryKey)?.notices[0]).toMatchObject({ muted_until_clears: true });
  await change(useReadAllNotices, undefined);
  expect(unread()).toBe(0);
});
