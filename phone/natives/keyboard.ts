// The keyboard: it covers the lower part of the window while a field has the caret, and tells the app so by two roads,
// React Native's own and that of react-native-keyboard-controller.
import type { Display } from '../display';
import type { Events } from '../tree/events';
import { boxOf } from '../tree/geometry';
import type { Native } from '../tree/surface';
import type { View } from '../tree/view';
import { ancestorsOf, isScrollView } from '../tree/view';

const MOVES_MS = 250;

export class Keyboard implements Native {
  /** How much of the window it covers, Android's own bar included. */
  height = 0;
  /** Tells the app of its moves. */
  private observer: View | undefined;
  private field: View | null = null;
  isClosing = false;

  constructor(
    private readonly events: Events,
    private readonly display: Display,
    private readonly emit: (event: string, data: object) => void,
  ) {}

  added(view: View) {
    if (view.is('KeyboardControllerView')) this.observer = view;
    // A new window puts the keyboard away.
    if (view.is('RCTModalHostView')) this.hide();
  }

  removed(view: View) {
    if (view === this.observer) this.observer = undefined;
  }

  /** The caret has come to a field, or to none. */
  follow(field: View | null) {
    if (field && field === this.field && this.height > 0) return;
    this.field = field;
    this.tellField();
    if (field && field.props.showSoftInputOnFocus !== false) this.show();
    if (!field) this.hide();
  }

  show() {
    if (this.height > 0) return this.tellMove('Start', 'End');
    this.height = this.display.keyboard;
    this.emit('KeyboardController::keyboardWillShow', this.facts);
    this.tellMove('Start', '', 'End');
    this.emit('KeyboardController::keyboardDidShow', this.facts);
    const { width, height } = this.display;
    const above = this.height - this.display.systemBar;
    this.emit('keyboardDidShow', {
      duration: 0,
      easing: 'keyboard',
      endCoordinates: { screenX: 0, screenY: height - this.height, width, height: above },
    });
  }

  /** A screen may come while it is still on its way, and hear only of the end. */
  hide() {
    if (this.height === 0) return;
    this.height = 0;
    this.emit('KeyboardController::keyboardWillHide', this.facts);
    this.tellMove('Start');
    this.isClosing = true;
    setTimeout(() => {
      this.isClosing = false;
      if (this.height > 0) return;
      this.tellMove('', 'End');
      this.emit('KeyboardController::keyboardDidHide', this.facts);
      const { width, height } = this.display;
      const endCoordinates = { screenX: 0, screenY: height, width, height: 0 };
      this.emit('keyboardDidHide', { duration: 0, easing: 'keyboard', endCoordinates });
    }, MOVES_MS);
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
    const progress = this.height > 0 ? 1 : 0;
    const payload = { progress, height: this.height, duration: MOVES_MS, target: this.target };
    for (const part of parts) this.events.send(this.observer.family, `topKeyboardMove${part}`, payload);
  }

  private tellField() {
    if (!this.observer) return;
    const { x, y, width, height } = this.field ? boxOf(this.field) : { x: 0, y: 0, width: 0, height: 0 };
    const scrolled = this.field && [...ancestorsOf(this.field)].find(isScrollView);
    const layout = {
      x: this.field?.frame.x ?? 0,
      y: this.field?.frame.y ?? 0,
      width,
      height,
      absoluteX: x,
      absoluteY: y,
    };
    const parentScrollViewTarget = scrolled?.family.tag ?? -1;
    this.events.send(this.observer.family, 'topFocusedInputLayoutChanged', {
      target: this.target,
      parentScrollViewTarget,
      layout,
    });
  }
}
