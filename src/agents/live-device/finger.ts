import type { Point } from './screen-geometry';
import type { TouchPhase } from './stream/protocol';

export const MOVE_MS = 24;

export type OnTouch = (phase: TouchPhase, x: number, y: number) => void;

/**
 * One finger on a device's picture. Whoever hears of its "down" hears of exactly one "up", and of few moves between them.
 * A point is undefined beside the picture.
 */
export function createFinger() {
  let pressed: { at: Point; tell: OnTouch } | undefined;
  let lastMove = 0;

  function up(point?: Point) {
    if (!pressed) return;
    const { at, tell } = pressed;
    const { x, y } = point ?? at;
    pressed = undefined;
    tell('up', x, y);
  }

  return {
    up,

    down(point: Point | undefined, tell: OnTouch) {
      up();
      if (!point) return;
      pressed = { at: point, tell };
      tell('down', point.x, point.y);
    },

    move(point: Point | undefined) {
      if (!pressed || Date.now() - lastMove < MOVE_MS) return;
      // The gesture reports a first move although the finger has not moved yet.
      if (point?.x === pressed.at.x && point.y === pressed.at.y) return;
      lastMove = Date.now();
      if (!point) return;
      pressed.at = point;
      pressed.tell('move', point.x, point.y);
    },
  };
}
