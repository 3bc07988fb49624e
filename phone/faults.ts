// What is wrong with a screen as the phone lays it out.
import type { RunningApp } from './app/running-app';
import type { Display } from './display';
import { touchedAt } from './natives/touch';
import { shownIn } from './natives/windows';
import { isKey, nameOf, wordsIn } from './sight';
import { boxOf } from './tree/geometry';
import { isText } from './tree/shadow-node';
import type { View } from './tree/view';
import { ancestorsOf, isScrollView } from './tree/view';

export interface Fault {
  kind: 'log' | 'small key' | 'cut text' | 'low text' | 'off the edge' | 'text outside' | 'not as in a browser';
  what: string;
}

/** Android's least size for what a finger has to meet, and what rounding may take of it. */
const KEY = 44;
const ROUNDING = 0.7;

const isSideways = (view: View) => [...ancestorsOf(view)].some((up) => up.is('AndroidHorizontalScrollView'));

/** How far from its middle a key can be pressed in one direction, up to half of what it needs. */
function reachOf(key: View, from: { x: number; y: number }, stepX: number, stepY: number, meets: Meets): number {
  let [near, far] = [0, KEY / 2];
  if (meets(key, from.x + stepX * (far - ROUNDING), from.y + stepY * (far - ROUNDING))) return far;
  while (far - near > ROUNDING) {
    const middle = (near + far) / 2;
    if (meets(key, from.x + stepX * middle, from.y + stepY * middle)) near = middle;
    else far = middle;
  }
  return near;
}

type Meets = (key: View, x: number, y: number) => boolean;

/** A key that a finger meets on less than it needs, with all that its edges gain and others take. */
function smallKey(key: View, meets: Meets): string | null {
  const { x, y, width, height } = boxOf(key);
  const middle = { x: x + width / 2, y: y + height / 2 };
  // What is half under something else is a matter of scrolling.
  const ends = [0.1, 0.9].map((share) => [x + width * share, y + height * share] as const);
  if (!ends.every((end) => meets(key, ...end))) return null;
  const across = reachOf(key, middle, -1, 0, meets) + reachOf(key, middle, 1, 0, meets);
  const down = reachOf(key, middle, 0, -1, meets) + reachOf(key, middle, 0, 1, meets);
  const least = KEY - 2 * ROUNDING;
  return across < least || down < least ? `${Math.round(across)} x ${Math.round(down)}: ${nameOf(key)}` : null;
}

const SIDES = ['x', 'y', 'width', 'height'] as const;

/** Views that the phone lays out otherwise than a browser. What follows from another one is left out. */
function oddViews({ layout, surface }: RunningApp): Map<View, string> {
  const elsewhere = layout.framesInBrowser(surface.root);
  const odd = new Map<View, string>();
  for (const [view, frame] of elsewhere) {
    const sides = SIDES.filter((side) => Math.abs(view.frame[side] - frame[side]) > 1.5);
    if (sides.length === 0 || [...ancestorsOf(view)].some((up) => odd.has(up))) continue;
    const named = [view, ...ancestorsOf(view)].find(({ props }) => props.testID);
    const differences = sides.map((side) => `${side} ${Math.round(view.frame[side])}, not ${Math.round(frame[side])}`);
    odd.set(view, `${view.component} in ${named ? nameOf(named) : 'the window'}: ${differences.join('; ')}`);
  }
  return odd;
}

export function layoutFaults(app: RunningApp, { width, height, density }: Display): Fault[] {
  const { windows } = app;
  const odd = oddViews(app);
  const faults: Fault[] = [];
  const front = windows.front();
  const meets: Meets = (key, x, y) => {
    // At the edge of the glass there is no more to meet.
    const touched = touchedAt(
      front,
      Math.min(Math.max(x, 0), width - 1),
      Math.min(Math.max(y, 0), height - 1),
      density,
    );
    return touched !== null && [touched.view, ...ancestorsOf(touched.view)].includes(key);
  };
  const add = (kind: Fault['kind'], what: string | null | false) => what && faults.push({ kind, what });
  for (const view of shownIn(front)) {
    if (view.frame.width === 0 || view.frame.height === 0 || view.props.opacity === 0) continue;
    add('not as in a browser', odd.get(view) ?? null);
    if (isKey(view)) add('small key', smallKey(view, meets));
    if (
      !view.is('RCTText', 'AndroidTextInput') &&
      view.node.children.some((child) => isText(child) && child.props.text !== '')
    ) {
      add('text outside', `In ${nameOf(view)}`);
    }
    if (!view.is('RCTText')) continue;
    const box = boxOf(view);
    if (!isSideways(view) && box.x < width && box.x + box.width > width + 1) {
      add('off the edge', `By ${Math.round(box.x + box.width - width)}: "${wordsIn(view).slice(0, 60)}"`);
    }
    const lacking = (view.paragraph?.height ?? 0) / density - view.frame.height;
    add('low text', lacking > 1 && `By ${Math.round(lacking)}: "${wordsIn(view).slice(0, 60)}"`);
    const key = [...ancestorsOf(view)].find((up) => isKey(up) || isScrollView(up));
    if (view.paragraph?.cut && key && isKey(key) && key.frame.height < 70 && wordsIn(view).length < 26) {
      add('cut text', `"${wordsIn(view)}" in ${nameOf(key)}`);
    }
  }
  const seen = new Set<string>();
  return faults.filter(({ kind, what }) => !seen.has(kind + what) && seen.add(kind + what));
}
