// Text fields keep their own text, as Android's do. The app hears of each letter, and may answer with another text.
import type { Events } from '../tree/events';
import { PRIORITY } from '../tree/events';
import { textIn } from '../tree/shadow-node';
import type { Native } from '../tree/surface';
import type { View } from '../tree/view';
import { isCovered, windowOf } from './windows';

interface Field {
  text: string;
  start: number;
  end: number;
  /** Counts the changes that the app was told of: an answer to an older one is dropped. */
  changes: number;
  /** The text of React's last drawing. */
  drawn: string;
}

interface FieldWatcher {
  /** The window in front. */
  front(): View;
  textChanged(view: View): void;
  /** To another field, or to none. */
  focusMoved(view: View | null): void;
  caretMoved(): void;
}

const isField = (view: View) => view.is('AndroidTextInput');

export class TextFields implements Native {
  /** The field with the caret, in each window that has one. */
  private readonly holders = new Map<View, View>();
  private readonly fields = new Map<View, Field>();

  constructor(
    private readonly events: Events,
    private readonly phone: FieldWatcher,
  ) {}

  get focused(): View | null {
    return this.holders.get(this.phone.front()) ?? null;
  }

  /** What stands in a field; before it is on the screen, what React draws in it. */
  textIn = (view: View) => this.fields.get(view)?.text ?? textIn(view.node);

  selectionIn(view: View) {
    const { start, end } = this.field(view);
    return { start, end };
  }

  added(view: View) {
    if (!isField(view)) return;
    const text = textIn(view.node);
    this.fields.set(view, { text, start: text.length, end: text.length, changes: 0, drawn: text });
    if (view.props.autoFocus) this.events.queue(() => this.focus(view));
  }

  removed(view: View) {
    // A window takes its caret along.
    if (this.holders.delete(view)) this.phone.focusMoved(null);
    if (this.fields.delete(view)) this.release(view);
  }

  changed(view: View) {
    const field = this.fields.get(view);
    const drawn = textIn(view.node);
    if (!field || drawn === field.drawn) return;
    field.drawn = drawn;
    this.setFromApp(view, drawn, Number(view.props.mostRecentEventCount ?? 0));
  }

  /** A field on a covered screen loses the keyboard, and has to be pressed again. */
  afterFrame() {
    for (const view of this.holders.values()) if (isCovered(view)) this.blur(view);
  }

  command(view: View, name: string, args: unknown[]) {
    if (name === 'focus') this.focus(view);
    if (name === 'blur') this.blur(view);
    if (name !== 'setTextAndSelection') return;
    const [answersTo, text, start, end] = args as [number, string | null, number, number];
    if (text !== null && text !== undefined) this.setFromApp(view, text, answersTo);
    if (start >= 0 && answersTo >= this.field(view).changes) this.select(view, start, end < 0 ? start : end);
  }

  focus(view: View) {
    if (!this.fields.has(view) || view.props.editable === false) return;
    const window = windowOf(view);
    const before = this.holders.get(window);
    if (before !== view) {
      if (before) this.leave(before);
      this.holders.set(window, view);
      this.events.send(view.family, 'topFocus', {}, PRIORITY.discrete);
      this.tellSelection(view);
    }
    if (this.focused === view) this.phone.focusMoved(view);
  }

  blur(view: View) {
    if (this.holders.get(windowOf(view)) !== view) return;
    this.leave(view);
    this.release(view);
  }

  private release(view: View) {
    if (this.holders.get(windowOf(view)) !== view) return;
    this.holders.delete(windowOf(view));
    this.phone.focusMoved(null);
  }

  /** Writes at the caret, or over what is selected. */
  write(view: View, letters: string) {
    const field = this.field(view);
    const most = Number(view.props.maxLength ?? Infinity);
    const room = Math.max(most - field.text.length + field.end - field.start, 0);
    this.replace(view, field.start, field.end, letters.slice(0, room));
  }

  erase(view: View) {
    const { start, end } = this.field(view);
    this.replace(view, start === end ? Math.max(start - 1, 0) : start, end, '');
  }

  select(view: View, start: number, end = start) {
    const field = this.field(view);
    const clamp = (at: number) => Math.min(Math.max(at, 0), field.text.length);
    if (clamp(start) === field.start && clamp(end) === field.end) return;
    [field.start, field.end] = [clamp(start), clamp(end)];
    if (this.holders.get(windowOf(view)) === view) this.tellSelection(view);
  }

  submit(view: View) {
    const text = this.textIn(view);
    const behaviour = view.props.submitBehavior;
    if (behaviour === 'newline') return this.write(view, '\n');
    this.events.send(view.family, 'topSubmitEditing', { text }, PRIORITY.discrete);
    if (behaviour === 'blurAndSubmit') this.blur(view);
  }

  private field(view: View): Field {
    const field = this.fields.get(view);
    if (!field) throw new Error('This is no text field.');
    return field;
  }

  private replace(view: View, start: number, end: number, letters: string) {
    const field = this.field(view);
    const key = letters === '' ? 'Backspace' : letters === '\n' ? 'Enter' : letters;
    this.events.send(view.family, 'topKeyPress', { key }, PRIORITY.discrete);
    field.text = field.text.slice(0, start) + letters + field.text.slice(end);
    field.start = field.end = start + letters.length;
    // Android counts twice: for the layout, and for the app.
    field.changes += 2;
    const selection = { start: field.start, end: field.end };
    this.events.send(
      view.family,
      'topChange',
      { text: field.text, eventCount: field.changes, selection },
      PRIORITY.discrete,
    );
    this.tellSelection(view);
  }

  /** The caret keeps its distance to the end. */
  private setFromApp(view: View, text: string, answersTo: number) {
    const field = this.fields.get(view);
    if (!field || answersTo < field.changes || text === field.text) return;
    const toEnd = field.text.length - field.start;
    const isCaret = field.start === field.end;
    field.text = text;
    const clamp = (at: number) => Math.min(Math.max(at, 0), text.length);
    if (isCaret) this.select(view, clamp(text.length - toEnd));
    else [field.start, field.end] = [clamp(field.start), clamp(field.end)];
    this.phone.textChanged(view);
  }

  private leave(view: View) {
    this.events.send(view.family, 'topBlur', {}, PRIORITY.discrete);
    this.events.send(view.family, 'topEndEditing', { text: this.textIn(view) }, PRIORITY.discrete);
  }

  private tellSelection(view: View) {
    const { start, end } = this.field(view);
    this.events.send(view.family, 'topSelectionChange', { selection: { start, end } }, PRIORITY.discrete);
    this.phone.caretMoved();
  }
}
