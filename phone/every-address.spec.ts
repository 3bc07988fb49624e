import fs from 'node:fs';

import { ADDRESSES, SIGNED_OUT_ADDRESSES } from '../local-hub/sample/addresses';
import type { Phone } from './phone';
import { expect, test } from './test';
import type { TourOptions } from './tour';
import { tour } from './tour';

// What is small or cut needs somebody's judgement: `npm run phone` lists it.
const WRONG = ['log', 'moved', 'text outside', 'off the edge', 'lost text', 'overlap'];

async function wrongAt(phone: Phone, options: TourOptions) {
  const stops = await tour(phone, options);
  return stops.flatMap(({ address, faults }) =>
    faults.filter(({ kind }) => WRONG.includes(kind)).map(({ kind, what }) => `${address}: ${kind}: ${what}`),
  );
}

test('every route has a sample address', () => {
  const files = fs.readdirSync('src/app', { recursive: true }) as string[];
  const routes = files.filter((file) => /(?<!_layout)\.tsx$/.test(file)).map((file) => file.replace('.tsx', ''));
  expect(Object.keys({ ...ADDRESSES, ...SIGNED_OUT_ADDRESSES }).sort()).toEqual(routes.sort());
});

test('the addresses of somebody who is signed out show their screens without an error', async ({ phone }) => {
  expect(await wrongAt(phone, { addresses: SIGNED_OUT_ADDRESSES })).toEqual([]);
});

test('every address shows its screen whole, and moves nothing from under the finger while answers come', async ({
  phone,
}) => {
  test.slow();
  await phone.signIn('p-mara');
  phone.hub.hub.faults.follow((call) => ({ late: call.length % 2 ? 80 : 480 }));
  expect(await wrongAt(phone, { afresh: true })).toEqual([]);
});

for (const [colorScheme, fontScale] of [
  ['dark', 1],
  ['dark', 1.3],
  ['light', 2],
] as const) {
  test.describe(`${colorScheme}, with texts at ${fontScale}`, () => {
    test.use({ display: { colorScheme, fontScale } });

    test('every address shows its screen whole and without an error', async ({ phone }) => {
      await phone.signIn('p-mara');
      expect(await wrongAt(phone, {})).toEqual([]);
    });
  });
}
