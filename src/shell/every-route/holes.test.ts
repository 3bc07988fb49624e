import { crashesOn } from 'local-hub/testing/spoilt-answers';

/** One field in ten becomes null or goes. */
const hole = (field: unknown, _name: string, random: () => number) =>
  random() < 0.1 ? (random() < 0.5 ? null : undefined) : field;

test.each([1, 2, 3])('no route crashes on answers with holes (seed %i)', async (seed) => {
  expect(await crashesOn(hole, seed)).toEqual([]);
});
