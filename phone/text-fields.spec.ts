// What Android does to the caret when the app sets a text.
import { TextFields } from './natives/text-fields';
import { expect, test } from './test';
import { ShadowNode } from './tree/shadow-node';
import type { Events } from './tree/events';
import { View } from './tree/view';

/** A field in an empty window, with the caret in it, and the selections that the app hears of. */
function fieldWith(written: string) {
  const heard: string[] = [];
  const events = {
    queue() {},
    send(_family: unknown, type: string, { selection }: { selection?: { start: number; end: number } }) {
      if (type === 'topSelectionChange') heard.push(`${selection!.start}-${selection!.end}`);
    },
  };
  const root = new View(new ShadowNode({ tag: 1, component: 'Window', handle: null }, {}));
  const box = new ShadowNode(
    { tag: 2, component: 'AndroidTextInput', handle: null },
    { text: written.replace('|', '') },
  );
  const view = new View(box);
  view.parent = root;
  const watcher = { front: () => root, textChanged() {}, focusMoved() {}, hideKeyboard() {}, caretMoved() {} };
  const fields = new TextFields(events as unknown as Events, watcher);
  fields.added(view);
  fields.select(view, written.indexOf('|'));
  fields.focus(view);
  heard.length = 0;
  const draw = (text: string) => {
    view.draw(box.clone({ props: { text } }));
    fields.changed(view);
  };
  const now = () => {
    const text = fields.textIn(view);
    const { start } = fields.selectionIn(view);
    return `${text.slice(0, start)}|${text.slice(start)}`;
  };
  return { fields, view, heard, draw, now };
}

for (const [before, text, byCommand, byDrawing] of [
  ['half|half', 'half', 'ha|lf', '|half'],
  ['ab|c', 'abcdef', 'abcd|ef', 'abcde|f'],
  ['abc|', 'Abcdef', 'Abcdef|', 'Abcdef|'],
  ['|abc', 'First abc', '|First abc', 'First |abc'],
  ['|', 'abc', 'abc|', 'abc|'],
  ['a|bc', '', '|', '|'],
  ['a|bc', 'abc', 'a|bc', 'a|bc'],
] as const) {
  test(`"${before}" becomes "${text}"`, () => {
    const box = fieldWith(before);
    box.fields.command(box.view, 'setTextAndSelection', [0, text, -1, -1]);
    expect(box.now()).toBe(byCommand);
    expect(box.heard).toHaveLength(before.indexOf('|') === byCommand.indexOf('|') ? 0 : 1);
    // React draws the same text after its command.
    box.draw(text);
    expect(box.now()).toBe(byCommand);

    const drawn = fieldWith(before);
    drawn.draw(text);
    expect(drawn.now()).toBe(byDrawing);
  });
}

test('a disabled field keeps its text, whatever is typed', () => {
  const { fields, view, now } = fieldWith('abc|');
  view.overlay({ editable: false });
  fields.write(view, 'd');
  fields.erase(view);
  expect(now()).toBe('abc|');
});

test('what answers to an older text is dropped, with its selection', () => {
  const { fields, view, now } = fieldWith('abc|');
  fields.write(view, 'd');
  fields.command(view, 'setTextAndSelection', [0, 'ABC', 0, 1]);
  expect(now()).toBe('abcd|');
  fields.command(view, 'setTextAndSelection', [2, 'ABCD', 1, -1]);
  expect(now()).toBe('A|BCD');
});

test('a letter that follows one taken back stands at the caret, also when the app has just set the text', () => {
  const { fields, view, now } = fieldWith('abc|');
  fields.compose(view, 'd');
  fields.erase(view);
  fields.command(view, 'setTextAndSelection', [4, 'First abc', -1, -1]);
  fields.compose(view, 'e');
  expect(now()).toBe('First abce|');
});
