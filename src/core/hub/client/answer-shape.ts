// The hub's answers are read by what `HubCalls` declares, so that no screen meets a value that its type rules out. A field
// that is missing or of the wrong type becomes an empty text, zero, false, an empty list or an empty record; where the type
// allows it, absent or null. Everything else stays as it came, unknown words and fields too.
import { isRecord } from '@/lib/wire-data';
import { reportMended } from '@/platform/report';

import table from './answer-shapes.json';

export type Shape =
  | '*'
  | 'text'
  | 'number'
  | 'flag'
  | { [field: string]: Shape }
  | ['optional' | 'nullable' | 'nullish' | 'list' | 'map', Shape]
  /** A record of the table, by its name. */
  | ['record', string]
  /** Records of several kinds, by the word in one field. */
  | ['variants', string, Record<string, Shape>];

/** Written by `npm run shapes`. */
const { calls, records } = table as unknown as Record<'calls' | 'records', Record<string, Shape>>;

export const UNREADABLE = Symbol('unreadable');

interface Reader {
  /** Gives the value, mended in place, or `UNREADABLE` when the value is of another type. */
  read(value: unknown): unknown;
  empty(): unknown;
}

/** The answer to a call such as "GET /threads/{id}". */
export function readAnswer(call: string, answer: unknown): unknown {
  const shape = calls[call];
  if (!shape) return answer;
  mended = undefined;
  const read = readerOf(shape).read(answer);
  if (mended !== undefined) reportMended(call, mended);
  return read;
}

/** The first field that had to be mended in the answer that is being read. */
let mended: string | undefined;

/** Whether the answer is nothing, or a record without any field, although the call promises a record with some. */
export function lacksRecord(call: string, answer: unknown): boolean {
  const shape = calls[call];
  if (!shape || Object.keys(Object(answer)).length > 0) return false;
  const filled = readerOf(shape).read({});
  return isRecord(filled) && Object.keys(filled).length > 0;
}

const made = new Map<Shape, Reader>();

export function readerOf(shape: Shape): Reader {
  let reader = made.get(shape);
  if (!reader) made.set(shape, (reader = makeReader(shape)));
  return reader;
}

const EMPTY = { text: '', number: 0, flag: false };
const ABSENT = { optional: [undefined], nullable: [null], nullish: [undefined, null] };

function makeReader(shape: Shape): Reader {
  if (shape === '*') return { read: (value) => value, empty: () => undefined };
  if (typeof shape === 'string') return plainReader(EMPTY[shape]);
  if (!Array.isArray(shape)) return recordReader(() => shape);
  switch (shape[0]) {
    case 'list':
      return listReader(readerOf(shape[1]));
    case 'map':
      return mapReader(readerOf(shape[1]));
    case 'record':
      return recordReader(() => records[shape[1]] as Record<string, Shape>);
    case 'variants':
      return variantsReader(shape[1], new Map(Object.entries(shape[2])));
    default:
      return orElse(readerOf(shape[1]), ABSENT[shape[0]]);
  }
}

function plainReader(empty: string | number | boolean): Reader {
  const type = typeof empty;
  return { read: (value) => (typeof value === type ? value : UNREADABLE), empty: () => empty };
}

const orElse = ({ read }: Reader, allowed: (null | undefined)[]): Reader => ({
  read: (value) =>
    value === undefined || value === null ? (allowed.includes(value) ? value : allowed[0]) : read(value),
  empty: () => allowed[0],
});

/** An item that is of another type is left out. */
const listReader = ({ read }: Reader): Reader => ({
  read(list) {
    if (!Array.isArray(list)) return UNREADABLE;
    const sound = list.every((item) => read(item) !== UNREADABLE);
    return sound ? list : list.filter((item) => read(item) !== UNREADABLE);
  },
  empty: () => [],
});

function mend(record: Record<string, unknown>, name: string, reader: Reader) {
  const given = record[name];
  const read = reader.read(given);
  if (read === given) return;
  mended ??= name;
  const value = read === UNREADABLE ? reader.empty() : read;
  if (value === undefined) delete record[name];
  else record[name] = value;
}

const mapReader = (reader: Reader): Reader => ({
  read(map) {
    if (!isRecord(map)) return UNREADABLE;
    for (const name of Object.keys(map)) mend(map, name, reader);
    return map;
  },
  empty: () => ({}),
});

/** The fields are looked up at the first use, as a record may hold records of its own kind. */
function recordReader(shape: () => Record<string, Shape>): Reader {
  let fields: { name: string; reader: Reader }[] | undefined;
  function read(record: unknown) {
    if (!isRecord(record)) return UNREADABLE;
    fields ??= Object.entries(shape()).map(([name, field]) => ({ name, reader: readerOf(field) }));
    for (const { name, reader } of fields) mend(record, name, reader);
    return record;
  }
  return { read, empty: () => read({}) };
}

const variantsReader = (name: string, variants: Map<unknown, Shape>): Reader => ({
  read: (record) => (isRecord(record) ? readerOf(variants.get(record[name]) ?? '*').read(record) : UNREADABLE),
  empty: () => ({}),
});
