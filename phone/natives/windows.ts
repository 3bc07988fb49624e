// What covers what: screens over screens, and modals over all of them.
import type { Display } from '../display';
import { insetsOf } from '../display';
import type { Events } from '../tree/events';
import type { Native } from '../tree/surface';
import type { View } from '../tree/view';

/** Of the screens in a stack only the last is seen, of the tabs only the active one. */
export function shownChildren(view: View): View[] {
  const { children } = view;
  if (view.is('RNSScreenStack')) return children.slice(-1);
  if (view.is('RNSScreenContainer')) return children.filter(({ props }) => props.activityState !== 0);
  return children.filter((child) => !child.is('RCTModalHostView', 'RNSScreenStackHeaderConfig'));
}

export function* shownIn(view: View): Generator<View> {
  if (view.props.display === 'none') return;
  yield view;
  for (const child of shownChildren(view)) yield* shownIn(child);
}

export class Windows implements Native {
  readonly modals: View[] = [];
  private readonly stacks = new Map<View, View | undefined>();

  constructor(
    private readonly events: Events,
    private readonly display: Display,
    private readonly root: () => View,
  ) {}

  /** The window in front: all that can be seen and touched belongs to it. */
  front = (): View => this.modals.at(-1) ?? this.root();

  added(view: View) {
    if (view.is('RCTModalHostView')) {
      this.modals.push(view);
      this.events.send(view.family, 'topShow', {});
    }
    if (view.is('RNCSafeAreaProvider')) {
      const { width, height } = this.display;
      const frame = { x: 0, y: 0, width, height };
      this.events.send(view.family, 'topInsetsChange', { insets: insetsOf(this.display), frame });
    }
    if (view.is('RNSScreenStack', 'RNSScreenContainer')) this.stacks.set(view, undefined);
  }

  removed(view: View) {
    this.stacks.delete(view);
    const at = this.modals.indexOf(view);
    if (at < 0) return;
    this.modals.splice(at, 1);
    this.events.send(view.family, 'topDismiss', {});
  }

  afterFrame() {
    for (const [stack, before] of this.stacks) {
      const top = shownChildren(stack).at(-1);
      if (top === before) continue;
      this.stacks.set(stack, top);
      this.tell(before, 'Disappear');
      this.tell(top, 'Appear');
    }
  }

  /** Android's Back closes the modal in front, if one is there. */
  back(): boolean {
    const modal = this.modals.at(-1);
    if (modal) this.events.send(modal.family, 'topRequestClose', {});
    return modal !== undefined;
  }

  private tell(screen: View | undefined, what: 'Appear' | 'Disappear') {
    if (!screen) return;
    this.events.send(screen.family, `topWill${what}`, {});
    this.events.send(screen.family, `top${what}`, {});
  }
}
