// What is wrong with a screen as the phone lays it out.
import type { RunningApp } from './app/running-app';
import type { Display } from './display';
import { shownIn } from './natives/windows';
import { nameOf, wordsIn } from './sight';
import { boxOf } from './tree/geometry';
import { isText } from './tree/shadow-node';
import type { View } from './tree/view';
import { ancestorsOf, isScrollView } from './tree/view';

export interface Fault {
  kind: 'log' | 'small key' | 'cut text' | 'off the edge' | 'text outside' | 'unreadable';
  what: string;
}

/** Android's least size for what a finger has to meet, less what rounding may take. */
const KEY = 43.5;

const isKey = ({ props }: View) => props.onClick === true && props.accessible !== false;

const isSideways = (view: View) => [...ancestorsOf(view)].some((up) => up.is('AndroidHorizontalScrollView'));

function smallKey(view: View): string | null {
  const { width, height } = boxOf(view);
  const slop = (view.props.hitSlop ?? {}) as Partial<Record<'top' | 'right' | 'bottom' | 'left', number>>;
  const [across, down] = [width + (slop.left ?? 0) + (slop.right ?? 0), height + (slop.top ?? 0) + (slop.bottom ?? 0)];
  return across < KEY || down < KEY ? `${Math.round(across)} x ${Math.round(down)}: ${nameOf(view)}` : null;
}

export function layoutFaults({ windows }: RunningApp, { width }: Display): Fault[] {
  const faults: Fault[] = [];
  const add = (kind: Fault['kind'], what: string | null | false) => what && faults.push({ kind, what });
  for (const view of shownIn(windows.front())) {
    if (view.frame.width === 0 || view.frame.height === 0 || view.props.opacity === 0) continue;
    if (isKey(view)) add('small key', smallKey(view));
    if (!view.is('RCTText') && view.node.children.some((child) => isText(child) && child.props.text !== '')) {
      add('text outside', `In ${nameOf(view)}`);
    }
    if (!view.is('RCTText')) continue;
    const box = boxOf(view);
    if (!isSideways(view) && box.x < width && box.x + box.width > width + 1) {
      add('off the edge', `By ${Math.round(box.x + box.width - width)}: "${wordsIn(view).slice(0, 60)}"`);
    }
    const key = [...ancestorsOf(view)].find((up) => isKey(up) || isScrollView(up));
    if (view.paragraph?.cut && key && isKey(key) && key.frame.height < 70 && wordsIn(view).length < 26) {
      add('cut text', `"${wordsIn(view)}" in ${nameOf(key)}`);
    }
  }
  const seen = new Set<string>();
  return faults.filter(({ kind, what }) => !seen.has(kind + what) && seen.add(kind + what));
}
