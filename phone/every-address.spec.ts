import fs from 'node:fs';

import { ADDRESSES, SIGNED_OUT_ADDRESSES } from '../local-hub/sample/addresses';
import type { Phone } from './phone';
import { expect, test } from './test';
import type { TourOptions } from './tour';
import { tour } from './tour';

// What is small or cut needs somebody's judgement: `npm run phone` lists it.
const WRONG = ['log', 'moved', 'text outside', 'off the edge', 'lost text', 'overlap', 'silent'];

/** Pieces of about so many routes are opened side by side. */
const pieces = (size: number) => {
  const routes = Object.entries(ADDRESSES);
  return Array.from({ length: Math.ceil(routes.length / size) }, (_, at) => {
    const piece = routes.slice(at * size, (at + 1) * size);
    return { name: `${piece[0]![0]} to ${piece.at(-1)![0]}`, addresses: Object.fromEntries(piece) };
  });
};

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

for (const { name, addresses } of pieces(8)) {
  test(`${name} show their screens whole, and move nothing from under the finger while answers come`, async ({
    phone,
  }) => {
    await phone.signIn('p-mara');
    phone.hub.hub.faults.follow((call) => ({ late: call.length % 2 ? 80 : 480 }));
    expect(await wrongAt(phone, { addresses, afresh: true })).toEqual([]);
  });
}

for (const [colorScheme, fontScale] of [
  ['dark', 1],
  ['dark', 1.3],
  ['light', 2],
] as const) {
  test.describe(`${colorScheme}, with texts at ${fontScale}`, () => {
    test.use({ display: { colorScheme, fontScale } });

    for (const { name, addresses } of pieces(20)) {
      test(`${name} show their screens whole and without an error`, async ({ phone }) => {
        await phone.signIn('p-mara');
        expect(await wrongAt(phone, { addresses })).toEqual([]);
      });
    }
  });
}
