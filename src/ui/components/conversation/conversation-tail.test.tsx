/*
 * Feeds each step's result of `listRows` into the next, as successive renders would, and compares
 * the keys that the list ends up with.
 */
import { View } from 'react-native';

import type { ListedRows } from './conversation-tail';
import { listRows } from './conversation-tail';

interface Row {
  key: string;
  kind: string;
}

const tail = { view: <View />, becomes: ({ kind }: Row) => kind === 'reply' };

/** The list's keys after each step. A capital is a reply, "~" the tail. */
function keysAfter(...steps: string[]) {
  let listed: ListedRows<Row> | undefined;
  return steps.map((step) => {
    const rows = [...step.replace('~', '')].map((key) => ({ key, kind: key < 'a' ? 'reply' : 'other' }));
    const { items, takenKeys } = (listed = listRows(rows, step.endsWith('~') ? tail : undefined, listed));
    // A row that took over a tail's key is shown by that key, cut down to its number. In the first
    // case C arrives while tail 0 is listed: C becomes "0" and the new tail "1", so "abC~" reads
    // "ab01". D then takes "1", and the text stays the same.
    return items.map(({ key }) => (takenKeys.get(key) ?? key).replace('conversation-tail-', '')).join('');
  });
}

test.each([
  ['the reply takes the key, other rows pass', ['a~', 'ab~', 'abC~', 'abCD'], ['a0', 'ab0', 'ab01', 'ab01']],
  ['of several that arrive together, the first reply', ['~', 'aBC~'], ['0', 'a0C1']],
  ['older rows take nothing', ['c~', 'ABc~'], ['c0', 'ABc0']],
  ['nor does a reply that nobody saw coming', ['a', 'aB~'], ['a', 'aB0']],
  ['a row that comes back keeps its key', ['a~', 'aB~', 'a~', 'aB~'], ['a0', 'a01', 'a1', 'a01']],
])('%s', (_name, steps, keys) => expect(keysAfter(...steps)).toEqual(keys));
