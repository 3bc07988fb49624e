import { expect, test } from './test';

test('two taps enlarge a picture and bring it back, and a swipe leafs on', async ({ phone }) => {
  const newest = phone.hub.hub.companies[0]!.messages.findLast(({ channel_id }) => channel_id === 'c-harbour')!;
  newest.file_ids = ['file-quay', 'file-flood'];
  await phone.signIn('p-mara');
  await phone.open('/chat/c-harbour');
  await phone.press('picture-file-flood');

  const { width } = await phone.place('Picture 2');
  await phone.doubleTap('Picture 2');
  expect((await phone.place('Picture 2')).width).toBeCloseTo(2.5 * width);
  await phone.doubleTap('Picture 2');
  expect((await phone.place('Picture 2')).width).toBeCloseTo(width);

  await phone.swipe('Picture 2', 0.6 * width);
  await phone.see('1 of 2');
  expect(await phone.tryGestures()).toEqual([]);
});
