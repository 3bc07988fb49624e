import { ADDRESSES } from 'local-hub/sample/addresses';
import { randomFrom } from 'local-hub/testing/storms';
import { anyFault, faultsAt, hub, signIn } from 'local-hub/testing/whole-app';

import { isRecord } from '@/lib/wire-data';

/** One field in ten becomes null or goes. */
function withHoles(value: unknown, random: () => number): unknown {
  if (Array.isArray(value)) return value.map((item) => withHoles(item, random));
  if (!isRecord(value)) return value;
  const hole = () => (random() < 0.5 ? null : undefined);
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => [name, random() < 0.1 ? hole() : withHoles(field, random)]),
  );
}

test.each([1, 2, 3])('no route crashes on answers with holes (seed %i)', async (seed) => {
  const random = randomFrom(seed);
  hub.faults.on('GET', { garble: (answer) => withHoles(answer, random) });
  await signIn();
  // Records that have lost their ids share a key in their list.
  const crashes = () => anyFault().filter((fault) => !/the same key|overlapping key/.test(fault));
  expect(await faultsAt(ADDRESSES, crashes)).toEqual([]);
});
