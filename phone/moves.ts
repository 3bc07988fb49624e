// What moves away from the finger.
import type { RunningApp } from './app/running-app';
import { now } from './clock';
import type { Display } from './display';
import { touchedAt } from './natives/touch';
import { shownIn } from './natives/windows';
import { isKey, nameOf } from './sight';
import { boxOf } from './tree/geometry';
import type { View } from './tree/view';
import { ancestorsOf } from './tree/view';

interface Place {
  x: number;
  y: number;
  since: number;
}

/** By so little a key may move: a finger meets it all the same. */
const FEW_POINTS = 8;
/** Nobody aims at a key sooner. Until then lists measure their rows. */
const AIMED_AFTER_MS = 250;

/** The screen or sheet that the view is in. Elsewhere the same name is another key. */
const surroundings = (view: View) =>
  [...ancestorsOf(view)].find(
    (up) => up.is('RCTModalHostView') || up.parent?.is('RNSScreenStack', 'RNSScreenContainer'),
  );

/** Gives a function that tells which keys have moved since it was last called, after somebody could have aimed at them. */
export function watchMoves({ surface, windows, keyboard }: RunningApp, { density }: Display): () => string[] {
  const moves: string[] = [];
  let places = new Map<string, Place>();

  function afterFrame() {
    const front = windows.front();
    const time = now();
    const next = new Map<string, Place>();
    for (const view of shownIn(front)) {
      if (!isKey(view) && !view.is('AndroidTextInput')) continue;
      const { x, y, width, height } = boxOf(view);
      const touched = touchedAt(front, x + width / 2, y + height / 2, density)?.view;
      // A key that is covered cannot be missed, and begins anew.
      if (!touched || ![touched, ...ancestorsOf(touched)].includes(view)) continue;
      // All goes aside for the keyboard.
      let name = `${surroundings(view)?.family.tag} ${keyboard.height} ${nameOf(view)}`;
      while (next.has(name)) name += '+';
      const before = places.get(name);
      const [right, down] = before ? [x - before.x, y - before.y] : [0, 0];
      const stays = before && Math.hypot(right, down) <= FEW_POINTS;
      next.set(name, stays ? before : { x, y, since: time });
      if (before && !stays && time - before.since > AIMED_AFTER_MS)
        moves.push(`${nameOf(view)}, ${Math.round(right)} to the right and ${Math.round(down)} down`);
    }
    places = next;
  }

  surface.natives.push({ afterFrame });
  return () => moves.splice(0);
}
