import { crashesOn } from 'local-hub/testing/spoilt-answers';

/** Fields that name one thing among others. */
const NO_WORD = /(^|_)(id|ids|key|name|branch|path|ref|slug|author|url)$/;

/** In every second field that names a kind or a state, the hub sends a word that it has learnt since. */
const unknownWord = (field: unknown, name: string, random: () => number) =>
  typeof field === 'string' && /^[a-z]+([_-][a-z]+)*$/.test(field) && !NO_WORD.test(name) && random() < 0.5
    ? 'novelty'
    : field;

test.each([1, 2])('no route crashes on answers with unknown words (seed %i)', async (seed) => {
  expect(await crashesOn(unknownWord, seed)).toEqual([]);
});
