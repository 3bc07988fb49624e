// Checks of single values in a theme document.

export type Bounds = readonly [least: number, most: number];

/** A whole number within the bounds, both included. */
export const isWithin = (value: unknown, [least, most]: Bounds): value is number =>
  typeof value === 'number' && Number.isInteger(value) && value >= least && value <= most;

export const isOneOf = <Choice>(choices: readonly Choice[], value: unknown): value is Choice =>
  (choices as readonly unknown[]).includes(value);

const COLOUR = /^#[0-9a-f]{6}$/i;

/** Stricter than `isHex`: documents write the "#". */
export const isColour = (value: unknown): value is string => typeof value === 'string' && COLOUR.test(value);
