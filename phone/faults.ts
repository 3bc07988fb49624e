// What is wrong with a screen as the phone lays it out.
import type { RunningApp } from './app/running-app';
import type { Display } from './display';
import { touchedAt } from './natives/touch';
import { shownIn } from './natives/windows';
import { isKey, nameOf, visiblePart, wordsIn } from './sight';
import { boxOf } from './tree/geometry';
import { isText } from './tree/shadow-node';
import type { Frame, View } from './tree/view';
import { ancestorsOf, isScrollView } from './tree/view';

export interface Fault {
  kind:
    | 'log'
    | 'small key'
    | 'cut text'
    | 'lost text'
    | 'overlap'
    | 'low text'
    | 'off the edge'
    | 'text outside'
    | 'not read out'
    | 'not as in a browser';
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

/** The texts of a key that a screen reader reads with it: what can be reached by itself speaks for itself. */
function* textsOf(key: View): Generator<View> {
  for (const child of key.children) {
    if (child.props.accessible === true) continue;
    if (child.is('RCTText')) yield child;
    else yield* textsOf(child);
  }
}

/** Words that a key shows and its label, which is read in their place, leaves out. */
function unread(key: View): string | null {
  const label = key.props.accessibilityLabel;
  if (typeof label !== 'string') return null;
  const said = label.toLowerCase();
  const hidden = [...textsOf(key)].map(wordsIn).filter((text) => {
    const words = text.toLowerCase().match(/\p{L}{3,}/gu) ?? [];
    return words.some((word) => !said.includes(word));
  });
  return hidden.length > 0 ? `"${hidden.join('", "').slice(0, 90)}" in ${nameOf(key)}: "${label.slice(0, 60)}"` : null;
}

/** Of a shorter rest nobody can tell what was cut. Of a short word half is too little as well. */
const LEAST_LETTERS = 4;
const SHORT_WORD = 10;

const lettersIn = (text: string) => text.match(/[\p{L}\p{N}]/gu)?.length ?? 0;

function lostText({ paragraph, props }: View, words: string): string | null {
  // Of a path the end is left, and its beginning may go.
  if (!paragraph?.cut || props.ellipsizeMode === 'head') return null;
  const rest = paragraph.lines.flatMap(({ runs }) => runs.map(({ text }) => text)).join('');
  const [left, all] = [lettersIn(rest), lettersIn(words)];
  const isLost = left < LEAST_LETTERS || (all <= SHORT_WORD && left <= all / 2);
  return isLost ? `"${rest}" is left of "${words.slice(0, 60)}"` : null;
}

/** How far two texts may reach into each other: lines are higher than their letters. */
const TOUCH = 4;

/** Whether one of them is laid over the other on purpose, as a bar or a badge is. */
function isLaidOver(one: View, other: View): boolean {
  const around = new Set(ancestorsOf(other));
  for (const view of [one, ...ancestorsOf(one)]) {
    if (around.has(view)) return false;
    if (view.props.position === 'absolute') return true;
  }
  return false;
}

/** Texts that stand on each other. */
function* overlaps(texts: View[], window: Frame): Generator<string> {
  const seen = texts.flatMap((view) => {
    const part = visiblePart(view, window);
    return part ? [{ view, part }] : [];
  });
  for (const [at, { view, part }] of seen.entries()) {
    for (const next of seen.slice(at + 1)) {
      const across = Math.min(part.x + part.width, next.part.x + next.part.width) - Math.max(part.x, next.part.x);
      const down = Math.min(part.y + part.height, next.part.y + next.part.height) - Math.max(part.y, next.part.y);
      if (across <= TOUCH || down <= TOUCH) continue;
      if (isLaidOver(view, next.view) || isLaidOver(next.view, view)) continue;
      yield `"${wordsIn(view).slice(0, 40)}" and "${wordsIn(next.view).slice(0, 40)}"`;
    }
  }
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
  const texts: View[] = [];
  for (const view of shownIn(front)) {
    if (view.frame.width === 0 || view.frame.height === 0 || view.props.opacity === 0) continue;
    add('not as in a browser', odd.get(view) ?? null);
    if (isKey(view)) {
      add('small key', smallKey(view, meets));
      add('not read out', unread(view));
    }
    if (
      !view.is('RCTText', 'AndroidTextInput') &&
      view.node.children.some((child) => isText(child) && child.props.text !== '')
    ) {
      add('text outside', `In ${nameOf(view)}`);
    }
    if (!view.is('RCTText') && !isKey(view)) continue;
    const box = boxOf(view);
    if (!isSideways(view) && box.x < width && box.x + box.width > width + 1) {
      add('off the edge', `By ${Math.round(box.x + box.width - width)}: "${wordsIn(view).slice(0, 60)}"`);
    }
    if (!view.is('RCTText')) continue;
    texts.push(view);
    add('lost text', lostText(view, wordsIn(view)));
    const lacking = (view.paragraph?.height ?? 0) / density - view.frame.height;
    add('low text', lacking > 1 && `By ${Math.round(lacking)}: "${wordsIn(view).slice(0, 60)}"`);
    const key = [...ancestorsOf(view)].find((up) => isKey(up) || isScrollView(up));
    if (view.paragraph?.cut && key && isKey(key) && key.frame.height < 70 && wordsIn(view).length < 26) {
      add('cut text', `"${wordsIn(view)}" in ${nameOf(key)}`);
    }
  }
  for (const pair of overlaps(texts, { x: 0, y: 0, width, height })) add('overlap', pair);
  const seen = new Set<string>();
  return faults.filter(({ kind, what }) => !seen.has(kind + what) && seen.add(kind + what));
}
