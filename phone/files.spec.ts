import { expect, test } from './test';

test('pictures open large, and other files in the app that shows them', async ({ phone }) => {
  const newest = phone.hub.hub.companies[0]!.messages.findLast(({ channel_id }) => channel_id === 'c-harbour')!;
  newest.file_ids = ['file-quay', 'file-tides', 'file-readings', 'file-flood'];
  await phone.signIn('p-mara');
  await phone.open('/chat/c-harbour');

  await phone.press('picture-file-flood');
  await phone.see('2 of 2');
  expect(phone.faults()).toEqual([]);
  await phone.press('Previous');
  await phone.press('picture-share');
  expect(phone.app.otherApps.shared).toEqual([expect.stringMatching(/^file:.*04_12\.png$/)]);
  // Back closes the pictures alone.
  await phone.back();

  await phone.press('file-file-tides');
  expect(phone.app.otherApps.opened).toEqual([expect.stringMatching(/^content:.*\.pdf$/)]);
  await phone.press('file-file-readings');
  expect(phone.app.otherApps.shared.at(-1)).toMatch(/^file:.*\.csv$/);
});
