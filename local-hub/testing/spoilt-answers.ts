import { isRecord } from '@/lib/wire-data';

import { ADDRESSES } from '../sample/addresses';
import { luckAt } from './storms';
import { anyFault, faultsAt, hub, signIn } from './whole-app';

type Spoil = (field: unknown, name: string, random: () => number) => unknown;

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

/** What goes wrong at all routes when `spoil` changes the fields of all answers. */
export async function crashesOn(spoil: Spoil, seed: number) {
  hub.faults.on('GET', { garble: (answer) => spoilt(answer, spoil, String(seed)) });
  await signIn();
  // Records that have lost their ids share a key in their list.
  const crashes = () => anyFault().filter((fault) => !/the same key|overlapping key/.test(fault));
  return faultsAt(ADDRESSES, crashes);
}
