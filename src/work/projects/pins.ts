// The projects that a person keeps at the top, in an order of their own.
import type { Project } from '@/core/hub/projects/records';

export type PinChange = { pin: boolean } | { move: -1 | 1 };

export function nextPins(pins: readonly string[], id: string, change: PinChange): string[] {
  const others = pins.filter((pin) => pin !== id);
  if ('pin' in change) return change.pin ? [...others, id] : others;
  const from = pins.indexOf(id);
  const to = from + change.move;
  return from < 0 || to < 0 || to >= pins.length ? [...pins] : others.toSpliced(to, 0, id);
}

export const withPinsFirst = <One extends { id: string }>(projects: readonly One[], pins: readonly string[]): One[] => [
  ...pins.flatMap((pin) => projects.filter(({ id }) => id === pin)),
  ...projects.filter(({ id }) => !pins.includes(id)),
];

/** Leaves out pins whose project is no longer listed. */
export const pinsInUse = (pins: string[], projects: Project[] | undefined) =>
  projects ? pins.filter((pin) => projects.some(({ id }) => id === pin)) : pins;
