// The keyboard: it covers the lower part of the window while a field has the caret, and tells the app so by two roads,
// React Native's own and that of react-native-keyboard-controller.
import type { Display } from '../display';
import type { Events } from '../tree/events';
import { boxOf, placeIn } from '../tree/geometry';
import type { Native } from '../tree/surface';
import type { View } from '../tree/view';
import { ancestorsOf, isScrollView } from '../tree/view';

const MOVES_MS = 250;
const FRAME_MS = 16;

export class Keyboard implements Native {
  /** How much of the window it covers once it stands still, Android's own bar included. */
  height = 0;
  /** How high its edge is by now. */
  private edge = 0;
  isMoving = false;
  /** One that floats is up, and 0 high. */
  private isUp = false;
  private nextFrame: NodeJS.Timeout | undefined;
  /** Tells the app of its moves. */
  private observer: View | undefined;
  private field: View | null = null;

  constructor(
    private readonly events: Events,
    private readonly display: Display,
    private readonly emit: (event: string, data: object) => void,
  ) {}

  added(view: View) {
    if (view.is('KeyboardControllerView')) this.observer = view;
    if (view.is('RCTModalHostView')) this.windowChanged();
  }

  removed(view: View) {
    if (view === this.observer) this.observer = undefined;
    if (view.is('RCTModalHostView')) this.windowChanged();
  }

  /** The caret has come to a field, or to none. */
  follow(field: View | null) {
    if (field && field === this.field && this.isUp) return;
    this.field = field;
    this.tellField();
    if (field && field.props.showSoftInputOnFocus !== false) this.show();
    if (!field) this.hide();
  }

  show() {
    if (this.isUp) return this.tellMove('Start', 'End');
    this.slide(true);
  }

  hide() {
    if (this.isUp) this.slide(false);
  }

  /** It shows suggestions or other signs, and is higher or lower at once. */
  resize(height: number) {
    this.display.keyboard = this.height = this.edge = height;
    const facts = { ...this.facts, duration: 0 };
    this.emit('KeyboardController::keyboardWillShow', facts);
    this.tellMove('Start', '', 'End');
    this.emit('KeyboardController::keyboardDidShow', facts);
  }

  /** A finger that pulls the content down could pull the keyboard along. The app hears of it before either has moved. */
  hold() {
    if (this.height > 0) this.emit('KeyboardController::keyboardWillShow', { ...this.facts, duration: -1 });
  }

  /** The app hears of each frame. A screen may come while the keyboard is on its way, and hear only of the end. */
  private slide(up: boolean) {
    const way = up ? 'Show' : 'Hide';
    const from = this.edge;
    const start = performance.now();
    const height = up ? this.display.keyboard : 0;
    this.isUp = up;
    this.height = height;
    this.isMoving = true;
    this.emit(`KeyboardController::keyboardWill${way}`, this.facts);
    this.tellMove('Start');
    const draw = () => {
      const part = Math.min((performance.now() - start) / MOVES_MS, 1);
      this.edge = from + (height - from) * part;
      this.tellMove('');
      if (part < 1) return void (this.nextFrame = setTimeout(draw, FRAME_MS));
      this.isMoving = false;
      this.tellMove('End');
      this.emit(`KeyboardController::keyboardDid${way}`, this.facts);
      this.tellReact();
    };
    // On its way it may turn round.
    clearTimeout(this.nextFrame);
    this.nextFrame = setTimeout(draw, FRAME_MS);
  }

  /**
   * A sheet is a window of its own, and puts the keyboard away when it opens or closes. The app hears that it is gone, also
   * when it was not there, and nothing of its way.
   */
  private windowChanged() {
    const wasThere = this.isUp || this.isMoving;
    clearTimeout(this.nextFrame);
    this.height = this.edge = 0;
    this.isUp = this.isMoving = false;
    this.emit('KeyboardController::keyboardDidHide', this.facts);
    this.tellMove('Start', '', 'End');
    if (wasThere) this.tellReact();
  }

  private tellReact() {
    const { width, height: bottom, systemBar } = this.display;
    const endCoordinates = {
      screenX: 0,
      screenY: bottom - this.height,
      width,
      height: Math.max(this.height - systemBar, 0),
    };
    this.emit(`keyboardDid${this.isUp ? 'Show' : 'Hide'}`, { duration: 0, easing: 'keyboard', endCoordinates });
  }

  /** Where the caret stands in its field, in points. */
  tellCaret(at: { x: number; y: number; position: number }) {
    if (!this.observer || !this.field) return;
    this.tellField();
    const selection = { start: at, end: at };
    const payload = { target: this.field.family.tag, selection };
    this.events.send(this.observer.family, 'topFocusedInputSelectionChanged', payload);
  }

  /** The app asks where the field lies, and waits for this answer. */
  synchronize() {
    this.tellField();
    this.emit('KeyboardController::layoutDidSynchronize', {});
  }

  private get facts() {
    return {
      height: this.height,
      duration: MOVES_MS,
      timestamp: Date.now(),
      target: this.target,
      type: 'default',
      appearance: 'default',
    };
  }

  private get target() {
    return this.field?.family.tag ?? -1;
  }

  private tellMove(...parts: ('Start' | '' | 'End')[]) {
    if (!this.observer) return;
    for (const part of parts) {
      // At its start and its end the app hears where it goes.
      const height = part === '' ? this.edge : this.height;
      const payload = {
        progress: height && height / this.display.keyboard,
        height,
        duration: MOVES_MS,
        target: this.target,
      };
      this.events.send(this.observer.family, `topKeyboardMove${part}`, payload);
    }
  }

  private tellField() {
    if (!this.observer) return;
    const { x, y, width, height } = this.field ? boxOf(this.field) : { x: 0, y: 0, width: 0, height: 0 };
    const scrolled = this.field && [...ancestorsOf(this.field)].find(isScrollView);
    const inPage = scrolled && placeIn(this.field!, scrolled);
    const layout = {
      x: this.field?.frame.x ?? 0,
      y: this.field?.frame.y ?? 0,
      width,
      height,
      absoluteX: x,
      absoluteY: y,
      contentX: inPage?.x ?? 0,
      contentY: inPage?.y ?? 0,
    };
    const parentScrollViewTarget = scrolled?.family.tag ?? -1;
    this.events.send(this.observer.family, 'topFocusedInputLayoutChanged', {
      target: this.target,
      parentScrollViewTarget,
      layout,
    });
  }
}
