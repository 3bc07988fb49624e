// The projects that a person keeps at the top, in an order of their own.
import type { Project } from '@/core/hub/projects/records';
import { switched } from '@/lib/toggled';

/** A pin moves past another one by name: meanwhile the order may have changed elsewhere. */
export type PinChange = { pin: boolean } | { move: -1 | 1; past: string };

export function nextPins(pins: readonly string[], id: string, change: PinChange): string[] {
  if ('pin' in change) return switched(pins, id, change.pin);
  const others = pins.filter((pin) => pin !== id);
  const place = others.indexOf(change.past);
  if (place < 0 || others.length === pins.length) return [...pins];
  return others.toSpliced(change.move < 0 ? place : place + 1, 0, id);
}

export const withPinsFirst = <One extends { id: string }>(projects: readonly One[], pins: readonly string[]): One[] => [
  ...pins.flatMap((pin) => projects.filter(({ id }) => id === pin)),
  ...projects.filter(({ id }) => !pins.includes(id)),
];

/** Leaves out pins whose project is no longer listed. */
export const pinsInUse = (pins: string[], projects: Project[] | undefined) =>
  projects ? pins.filter((pin) => projects.some(({ id }) => id === pin)) : pins;
