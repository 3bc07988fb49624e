import fs from 'node:fs';

import { ADDRESSES, SIGNED_OUT_ADDRESSES } from '../local-hub/sample/addresses';
import type { Phone } from './phone';
import { expect, test } from './test';
import { tour } from './tour';

// What is small or cut needs somebody's judgement: `npm run phone` lists it.
const WRONG = ['log', 'text outside', 'off the edge', 'lost text', 'overlap'];

async function wrongAt(phone: Phone, addresses: Record<string, string[]>) {
  const stops = await tour(phone, { addresses });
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
  expect(await wrongAt(phone, SIGNED_OUT_ADDRESSES)).toEqual([]);
});

for (const [colorScheme, fontScale] of [
  ['light', 1],
  ['dark', 1],
  ['dark', 1.3],
  ['light', 2],
] as const) {
  test.describe(`${colorScheme}, with texts at ${fontScale}`, () => {
    test.use({ display: { colorScheme, fontScale } });

    test('every address shows its screen whole and without an error', async ({ phone }) => {
      await phone.signIn('p-mara');
      expect(await wrongAt(phone, ADDRESSES)).toEqual([]);
    });
  });
}
