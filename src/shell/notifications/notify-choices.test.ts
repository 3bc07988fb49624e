import { readSecret, writeSecret } from '@/platform/secure-store';

import { notifyChoice, restoreNotify, setNotify } from './notify-choices';
import { subscribeNotify } from './web-page/notify-choices';

const KEY = 'orvane.notify';
const ALL = { needs: true, done: true, failed: true };

test.each([
  ['{"needs":false,"other":1}', { ...ALL, needs: false }],
  ['{"needs":"no"}', ALL],
  ['[]', ALL],
  ['{', ALL],
])('%s is restored as far as it makes sense', async (kept, choices) => {
  await writeSecret(KEY, kept);
  await restoreNotify();
  expect(notifyChoice()).toEqual(choices);
});

test('a choice is told and kept when it changes', async () => {
  const heard = jest.fn();
  const unsubscribe = subscribeNotify(heard);
  setNotify('done', true);
  expect(heard).not.toHaveBeenCalled();
  setNotify('done', false);
  unsubscribe();
  expect(heard).toHaveBeenCalledTimes(1);
  expect(JSON.parse((await readSecret(KEY)) ?? '')).toEqual({ ...ALL, done: false });
});
