// What somebody sees on the phone, and by which names they find it.
import { shownIn } from './natives/windows';
import { boxOf } from './tree/geometry';
import { textIn } from './tree/shadow-node';
import type { Frame, View } from './tree/view';
import { ancestorsOf, isScrollView } from './tree/view';

/** The words of a view, as it shows them. */
export function wordsIn(view: View): string {
  if (!view.paragraph) return view.children.map(wordsIn).filter(Boolean).join(' ');
  return view.node.children.length > 0
    ? textIn(view.node)
    : view.paragraph.lines.flatMap(({ runs }) => runs.map(({ text }) => text)).join('');
}

export const nameOf = (view: View) =>
  String(view.props.testID ?? view.props.accessibilityLabel ?? '') || wordsIn(view).slice(0, 60) || view.component;

const NAMES: ((view: View, name: string) => boolean)[] = [
  ({ props }, name) => props.testID === name,
  ({ props }, name) => props.accessibilityLabel === name,
  (view, name) => view.is('RCTText') && wordsIn(view) === name,
  (view, name) => view.is('AndroidTextInput') && view.props.placeholder === name,
  (view, name) => view.is('RCTText') && wordsIn(view).includes(name),
];

/** The views of a window that have the name: by their test id, else their label, else their words. */
export function named(window: View, name: string): View[] {
  const shown = [...shownIn(window)];
  for (const fits of NAMES) {
    const found = shown.filter((view) => fits(view, name));
    if (found.length > 0) return found;
  }
  return [];
}

/** The part of a view that nothing cuts off, in the window. */
export function visiblePart(view: View, window: Frame): Frame | null {
  let { x: left, y: top, width, height } = boxOf(view);
  let [right, bottom] = [left + width, top + height];
  const cut = (frame: Frame) => {
    [left, top] = [Math.max(left, frame.x), Math.max(top, frame.y)];
    [right, bottom] = [Math.min(right, frame.x + frame.width), Math.min(bottom, frame.y + frame.height)];
  };
  for (const up of ancestorsOf(view)) if (isScrollView(up) || up.props.overflow === 'hidden') cut(boxOf(up));
  cut(window);
  return right > left && bottom > top ? { x: left, y: top, width: right - left, height: bottom - top } : null;
}

export const isKey = ({ props }: View) => props.onClick === true && props.accessible !== false;

/** What a press on the view acts on. */
export const keyAround = (view: View) => [view, ...ancestorsOf(view)].find(isKey);

export const isDisabled = (view: View) =>
  [view, ...ancestorsOf(view)].some(
    ({ props }) => (props.accessibilityState as { disabled?: boolean } | undefined)?.disabled === true,
  );
