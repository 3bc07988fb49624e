import fs from 'node:fs';

import { ADDRESSES, SIGNED_OUT_ADDRESSES } from 'local-hub/sample/addresses';
import { anyFault, faultsAt, signIn } from 'local-hub/testing/whole-app';

import { STORE_KEY } from '@/core/hub/client/settings';
import { deleteSecret } from '@/platform/secure-store';

test('every route has a sample address', () => {
  const files = fs.readdirSync('src/app', { recursive: true }) as string[];
  const routes = files.filter((file) => /(?<!_layout)\.tsx$/.test(file)).map((file) => file.replace('.tsx', ''));
  expect(Object.keys({ ...ADDRESSES, ...SIGNED_OUT_ADDRESSES }).sort()).toEqual(routes.sort());
});

test('the routes of somebody who is signed out draw', async () => {
  await deleteSecret(STORE_KEY);
  expect(await faultsAt(SIGNED_OUT_ADDRESSES, anyFault)).toEqual([]);
});

test('every route draws what the phone can draw', async () => {
  await signIn();
  expect(await faultsAt(ADDRESSES, anyFault)).toEqual([]);
});
