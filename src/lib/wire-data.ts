// Readers for data that comes from outside, such as log events, tool calls and messages. Nothing in it may stop the
// app, so a field that is missing or of another type reads as empty.

export type WireRecord = Record<string, unknown>;

export const isRecord = (value: unknown): value is WireRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');
export const numberOf = (value: unknown): number => (typeof value === 'number' ? value : 0);
export const recordOf = (value: unknown): WireRecord => (isRecord(value) ? value : {});
export const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

/** What a text in JSON says; undefined for any other text. */
export function jsonOf(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

const fields =
  <Value>(read: (value: unknown) => Value) =>
  <Name extends string>(data: WireRecord, ...names: Name[]) =>
    Object.fromEntries(names.map((name) => [name, read(data[name])])) as Record<Name, Value>;

/** Several fields at once, under their own names. */
export const textsOf = fields(textOf);
export const numbersOf = fields(numberOf);
