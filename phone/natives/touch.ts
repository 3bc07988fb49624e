// Which view a finger meets, by the rules of React Native for Android, and what the app hears of it.
import type { Events } from '../tree/events';
import { PRIORITY } from '../tree/events';
import { apply, inverse, isInFrame, multiply, transformOf } from '../tree/geometry';
import type { Family } from '../tree/shadow-node';
import type { View } from '../tree/view';
import { isScrollView } from '../tree/view';
import { shownChildren } from './windows';

export interface Touched {
  view: View;
  /** The view's own family, or that of the words in it. */
  family: Family;
  /** In the view. */
  x: number;
  y: number;
}

type Slop = { top: number; right: number; bottom: number; left: number };

const slopOf = (view: View): Slop => {
  const given = view.props.hitSlop as Partial<Slop> | number | undefined;
  const all = typeof given === 'number' ? given : 0;
  return { top: all, right: all, bottom: all, left: all, ...(typeof given === 'object' ? given : {}) };
};

const zIndex = (view: View) => Number(view.props.zIndex ?? 0);

/** The point is given in the parent's content. */
export function touchedAt(view: View, atX: number, atY: number, density: number): Touched | null {
  const { props, frame } = view;
  const rule = props.pointerEvents ?? 'auto';
  if (props.display === 'none' || rule === 'none') return null;
  const back = inverse(multiply([1, 0, 0, 1, frame.x, frame.y], transformOf(view)));
  if (!back) return null;
  const { x, y } = apply(back, atX, atY);
  const clips = props.overflow === 'hidden' || props.overflow === 'scroll' || isScrollView(view);
  if (clips && !isInFrame(x, y, frame)) return null;
  if (rule !== 'box-only') {
    const above = shownChildren(view).toSorted((one, other) => zIndex(one) - zIndex(other));
    for (const child of above.reverse()) {
      const touched = touchedAt(child, x + view.offset.x, y + view.offset.y, density);
      if (touched) return touched;
    }
  }
  if (rule === 'box-none' || !isInFrame(x, y, frame, slopOf(view))) return null;
  return { view, family: wordsAt(view, x, y, density) ?? view.family, x, y };
}

/** Words inside a text may be a link of their own. */
function wordsAt({ paragraph }: View, x: number, y: number, density: number): Family | undefined {
  const line = paragraph?.lines.find(({ top, height }) => y * density >= top && y * density < top + height);
  const run = line?.runs.find((one) => x * density >= one.x && x * density < one.x + one.width);
  return (run?.owner as { family: Family } | undefined)?.family;
}

/** A finger on the glass, as the app hears of it. */
export function tellTouch(events: Events, type: 'Start' | 'Move' | 'End' | 'Cancel', { family, x, y }: Touched, page: { x: number; y: number }) {
  const touch = {
    identifier: 0,
    target: family.tag,
    pageX: page.x,
    pageY: page.y,
    screenX: page.x,
    screenY: page.y,
    locationX: x,
    locationY: y,
    timestamp: performance.now(),
    force: 1,
  };
  const touches = type === 'Start' || type === 'Move' ? [touch] : [];
  const payload = { ...touch, touches, targetTouches: touches, changedTouches: [touch] };
  events.send(family, `topTouch${type}`, payload, type === 'Move' ? PRIORITY.continuous : PRIORITY.discrete);
}
