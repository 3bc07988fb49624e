import { ADDRESSES } from 'local-hub/sample/addresses';
import { luckAt } from 'local-hub/testing/storms';
import { anyFault, faultsAt, hub, signIn } from 'local-hub/testing/whole-app';

import { isRecord } from '@/lib/wire-data';

type Spoil = (field: unknown, name: string, random: () => number) => unknown;

/** One field in ten becomes null or goes. */
const hole: Spoil = (field, _name, random) => (random() < 0.1 ? (random() < 0.5 ? null : undefined) : field);

/** In every second field that names a kind or a state, the hub sends a word that it has learnt since. */
const unknownWord: Spoil = (field, name, random) =>
  typeof field === 'string' && /^[a-z]+([_-][a-z]+)*$/.test(field) && !NO_WORD.test(name) && random() < 0.5
    ? 'novelty'
    : field;

/** Fields that name one thing among others. */
const NO_WORD = /(^|_)(id|ids|key|name|branch|path|ref|slug|author|url)$/;

function spoilt(value: unknown, spoil: Spoil, place: string): unknown {
  if (Array.isArray(value)) return value.map((item, at) => spoilt(item, spoil, `${place}.${at}`));
  if (!isRecord(value)) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => {
      const here = `${place}.${name}`;
      return [name, spoilt(spoil(field, name, luckAt(here)), spoil, here)];
    }),
  );
}

test.each([
  ['holes', 1, hole],
  ['holes', 2, hole],
  ['holes', 3, hole],
  ['unknown words', 1, unknownWord],
  ['unknown words', 2, unknownWord],
])('no route crashes on answers with %s (seed %i)', async (_name, seed, spoil) => {
  hub.faults.on('GET', { garble: (answer) => spoilt(answer, spoil, String(seed)) });
  await signIn();
  // Records that have lost their ids share a key in their list.
  const crashes = () => anyFault().filter((fault) => !/the same key|overlapping key/.test(fault));
  expect(await faultsAt(ADDRESSES, crashes)).toEqual([]);
});
