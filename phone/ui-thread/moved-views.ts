// What animations have set, as Reanimated remembers it: over React's own props, until React has drawn it itself. The app
// asks for that every half second, and not in the background.
import type { Props } from '../tree/shadow-node';
import type { Surface } from '../tree/surface';
import type { View } from '../tree/view';

const SETTLED_MS = 1000;

interface Move {
  props: Props;
  at: number;
  /** What React knows of it: nothing, all of it, or an older one. */
  known: 'no' | 'yes' | 'older';
}

export class MovedViews {
  private readonly moves = new Map<View, Move>();

  constructor(private readonly surface: Surface) {}

  move(view: View, props: Props) {
    const before = this.moves.get(view);
    const known = before && before.known !== 'no' ? 'older' : 'no';
    this.moves.set(view, { props: { ...before?.props, ...props }, at: performance.now(), known });
    this.surface.overlay(view, props);
  }

  /** What React shall draw by itself from now on. What it was given the last time, it has drawn by now. */
  settled() {
    const given = [];
    for (const [view, move] of this.moves) {
      if (this.surface.isGone(view.family)) this.moves.delete(view);
      else if (move.known === 'yes') {
        view.letGo(Object.keys(move.props));
        move.props = {};
      } else {
        const isSettled = move.at < performance.now() - SETTLED_MS;
        if (isSettled || move.known === 'older')
          given.push({ viewTag: view.family.tag, styleProps: { ...move.props } });
        move.known = isSettled ? 'yes' : 'no';
      }
    }
    return given;
  }
}
