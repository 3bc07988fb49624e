// The app's own gestures, as react-native-gesture-handler tells of them. It is not worked out here which of them a finger
// means: each is made when a test asks for it.
import type { Events } from '../tree/events';
import { boxOf } from '../tree/geometry';
import type { View } from '../tree/view';
import type { UiThread } from '../ui-thread/ui-thread';

interface Way {
  x: number;
  y: number;
}

interface Gesture {
  kind: string;
  tag: number;
  config: { needsPointerData?: boolean };
  viewTag?: number;
  /** Its functions run on the UI thread, and not in the app. */
  isWorklet?: boolean;
}

const WORKLET = 1;
const [UNDETERMINED, BEGAN, ACTIVE, END] = [0, 2, 4, 5];
const [DOWN, UP] = [1, 3];
/** The phone tells of a moving finger at these parts of its way. */
const MOVES = [0.2, 0.6, 1];
/** A finger that has gone so many points leaves this many times as fast, in points a second. */
const HASTE = 4;

export class Gestures {
  private readonly known = new Map<number, Gesture>();

  constructor(
    private readonly events: Events,
    private readonly uiThread: UiThread,
    private readonly emit: (event: string, data: object) => void,
  ) {}

  /** The native module, as the app sees it. */
  module = () => ({
    install: () => true,
    createGestureHandler: (kind: string, tag: number, config: object) =>
      void this.known.set(tag, { kind, tag, config }),
    updateGestureHandler: (tag: number, config: object) => this.change(tag, { config }),
    attachGestureHandler: (tag: number, viewTag: number, action: number) =>
      this.change(tag, { viewTag, isWorklet: action === WORKLET }),
    dropGestureHandler: (tag: number) => void this.known.delete(tag),
    flushOperations() {},
    handleSetJSResponder() {},
    handleClearJSResponder() {},
  });

  private change(tag: number, changes: Partial<Gesture>) {
    Object.assign(this.known.get(tag) ?? {}, changes);
  }

  of = (view: View) => [...this.known.values()].filter(({ viewTag }) => viewTag === view.family.tag);

  /** Makes the gesture from the middle of its view. Two fingers go apart there. */
  async make({ kind, tag, config, isWorklet }: Gesture, view: View, way: Way = { x: 90, y: 0 }) {
    const { frame, family } = view;
    const box = boxOf(view);

    const tell = async (type: 'StateChange' | 'Event', state: number, facts: object) => {
      const event = { handlerTag: tag, state, pointerType: 0, ...facts };
      if (isWorklet) this.events.queue(() => this.uiThread.event(family.tag, `topGestureHandler${type}`, event));
      else this.emit(`onGestureHandler${type}`, event);
      await this.events.arrived();
    };
    const fingerAt = (part: number) => {
      const [x, y] = [frame.width / 2 + way.x * part, frame.height / 2 + way.y * part];
      return { x, y, absoluteX: box.x + x, absoluteY: box.y + y };
    };
    const factsAt = (part: number) => {
      const finger = fingerAt(part);
      if (kind === 'PinchGestureHandler')
        return { numberOfPointers: 2, scale: 1 + part, focalX: finger.x, focalY: finger.y, velocity: 1 };
      const far = { translationX: way.x * part, translationY: way.y * part };
      const fast = { velocityX: way.x * HASTE, velocityY: way.y * HASTE };
      return { numberOfPointers: 1, ...finger, ...(kind === 'PanGestureHandler' && { ...far, ...fast }) };
    };
    const touch = async (eventType: number, state: number, part: number) => {
      const touches = [{ id: 0, ...fingerAt(part) }];
      const facts = { eventType, numberOfTouches: 1, changedTouches: touches, allTouches: touches };
      if (config.needsPointerData) await tell('Event', state, facts);
    };

    await tell('StateChange', BEGAN, { ...factsAt(0), oldState: UNDETERMINED });
    await touch(DOWN, BEGAN, 0);
    await tell('StateChange', ACTIVE, { ...factsAt(0), oldState: BEGAN });
    if (kind !== 'TapGestureHandler') for (const part of MOVES) await tell('Event', ACTIVE, factsAt(part));
    await touch(UP, ACTIVE, 1);
    await tell('StateChange', END, { ...factsAt(1), oldState: ACTIVE });
  }
}
