import { expect, test } from './test';
import { tour } from './tour';

// What is small or cut needs somebody's judgement: `npm run phone` lists it.
const WRONG = ['log', 'text outside', 'off the edge'];

for (const colorScheme of ['light', 'dark'] as const) {
  for (const fontScale of [1, 1.3]) {
    test.describe(`${colorScheme}, with texts at ${fontScale}`, () => {
      test.use({ display: { colorScheme, fontScale } });

      test('every address shows its screen without an error', async ({ phone }) => {
        await phone.signIn('p-mara');
        const stops = await tour(phone);
        const wrong = stops.flatMap(({ address, faults }) =>
          faults.filter(({ kind }) => WRONG.includes(kind)).map(({ kind, what }) => `${address}: ${kind}: ${what}`),
        );
        expect(wrong).toEqual([]);
      });
    });
  }
}
