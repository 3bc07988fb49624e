// Scroll views as Android moves them: they stay inside their content, hold what is in sight when rows come in above it,
// and tell the app how far they are.
import type { Events } from '../tree/events';
import { boxOf } from '../tree/geometry';
import type { Native } from '../tree/surface';
import type { View } from '../tree/view';
import { isScrollView } from '../tree/view';

type Axis = 'x' | 'y';

interface Place {
  x: number;
  y: number;
}

interface Kept {
  view: View;
  at: number;
}

const axisOf = (view: View): Axis => (view.is('AndroidHorizontalScrollView') ? 'x' : 'y');
const sizeOf = (axis: Axis) => (axis === 'x' ? 'width' : 'height');

/** How far a scroll view can go. */
export function mostOffset(view: View, axis: Axis): number {
  const size = sizeOf(axis);
  const insets = view.parent?.is('ClippingScrollViewDecoratorView') ? view.parent.props : {};
  const more = axis === 'y' ? Number(insets.contentInsetBottom ?? 0) + Number(insets.contentInsetTop ?? 0) : 0;
  return Math.max((view.children[0]?.shown?.[size] ?? 0) + more - (view.shown?.[size] ?? 0), 0);
}

export class ScrollViews implements Native {
  private readonly views = new Set<View>();
  private readonly offsetProps = new Map<View, unknown>();
  private readonly kept = new Map<View, Kept>();

  constructor(private readonly events: Events) {}

  added(view: View) {
    if (isScrollView(view)) this.views.add(view);
  }

  removed(view: View) {
    this.views.delete(view);
    this.offsetProps.delete(view);
    this.kept.delete(view);
  }

  beforeFrame() {
    for (const view of this.views) {
      const rule = view.props.maintainVisibleContentPosition as { minIndexForVisible?: number } | undefined;
      const rows = rule && view.children[0]?.children;
      if (!rows) continue;
      const axis = axisOf(view);
      const inSight = rows
        .slice(rule.minIndexForVisible ?? 0)
        .find(({ shown }) => shown && shown[axis] + shown[sizeOf(axis)] > view.offset[axis]);
      const row = inSight ?? rows.findLast(({ shown }) => shown);
      if (row) this.kept.set(view, { view: row, at: row.shown![axis] });
    }
  }

  afterFrame() {
    for (const view of this.views) {
      if (!view.shown) continue;
      const axis = axisOf(view);
      const kept = this.kept.get(view);
      this.kept.delete(view);
      const moved = kept?.view.yoga ? kept.view.shown![axis] - kept.at : 0;
      if (moved !== 0) this.move(view, { ...view.offset, [axis]: view.offset[axis] + moved });
      const wanted = view.props.contentOffset as Place | undefined;
      const before = this.offsetProps.get(view) as Place | undefined;
      const hasContent = (view.children[0]?.shown?.[sizeOf(axis)] ?? 0) > 0;
      if (wanted && hasContent && (wanted.x !== before?.x || wanted.y !== before?.y)) {
        this.offsetProps.set(view, wanted);
        this.move(view, wanted);
      }
      if (view.offset[axis] > mostOffset(view, axis)) this.move(view, view.offset);
    }
  }

  command(view: View, name: string, args: unknown[]) {
    const axis = axisOf(view);
    if (name === 'scrollTo') {
      const [x, y, animated] = args as [number, number, boolean];
      this.glide(view, { x, y }, animated);
    }
    if (name === 'scrollToEnd') this.glide(view, { ...view.offset, [axis]: Infinity }, args[0] === true);
  }

  /** Moves the content by the finger, and lets it come to rest there. */
  drag(view: View, by: Place) {
    this.tell(view, 'topScrollBeginDrag');
    this.move(view, { x: view.offset.x + by.x, y: view.offset.y + by.y });
    this.tell(view, 'topScrollEndDrag');
    this.tell(view, 'topMomentumScrollBegin');
    this.tell(view, 'topMomentumScrollEnd');
  }

  /** Scrolls just as far as it takes to bring a part of the window into sight. */
  reveal(view: View, { y, height }: { y: number; height: number }) {
    const port = boxOf(view);
    const [above, below] = [y - port.y, y + height - port.y - port.height];
    if (above * below <= 0) return;
    // Of what is too high for it, Android shows the end that comes first.
    const by = height > port.height === above > 0 ? above : below;
    this.move(view, { x: 0, y: view.offset.y + by });
  }

  private glide(view: View, to: Place, animated: boolean) {
    this.move(view, to);
    if (animated) this.tell(view, 'topMomentumScrollEnd');
  }

  private move(view: View, to: Place) {
    const axis = axisOf(view);
    const at = Math.min(Math.max(to[axis], 0), mostOffset(view, axis));
    if (at === view.offset[axis]) return;
    view.offset = { x: 0, y: 0, [axis]: at };
    this.tell(view, 'topScroll');
  }

  private tell(view: View, type: string) {
    const { width, height } = view.children[0]?.shown ?? view.frame;
    this.events.send(view.family, type, {
      contentInset: { top: 0, right: 0, bottom: 0, left: 0 },
      contentOffset: { ...view.offset },
      contentSize: { width, height },
      layoutMeasurement: { width: view.frame.width, height: view.frame.height },
      velocity: { x: 0, y: 0 },
      responderIgnoreScroll: true,
    });
  }
}
