/*
 * Checks that picks of page elements and drawn marks are read from loosely typed message data into
 * complete records, and that their labels come out short. Missing or wrong fields get empty
 * defaults, while a pick without an address is dropped as a whole.
 */
import { elementFrom, picksOf } from './page-picks';
import { elementLabel, pickChipLabel, sourceLabel } from '@/core/session/web-page/page-picks';

test('picks are read back from a message, whatever they hold', () => {
  expect(picksOf({ elements: 'none' })).toEqual([]);
  const picks = picksOf({
    elements: [
      { title: 'no address' },
      {
        url: '/a',
        kind: 'other',
        elements: [null, { tag: 'p', owners: ['App', 7], source: { file: 'a.tsx', line: 3 } }],
      },
      {
        url: '/b',
        kind: 'markup',
        marks: [{ kind: 'circle', x1: 1, y2: 'x' }, 7, { kind: 'arrow' }],
        screenshot: 'f1',
      },
    ],
  });
  // Three entries give two picks, and the unknown kind "other" is read as "elements".
  expect(picks).toMatchObject([
    { kind: 'elements', url: '/a', title: '', viewport: { width: 0, height: 0 }, note: '', marks: [] },
    { kind: 'markup', url: '/b', screenshot: 'f1', elements: [] },
  ]);
  // A null element is kept as a blank one, so positions in the list don't shift; the owner 7 is
  // dropped because it is no text.
  expect(picks[0]?.elements).toMatchObject([
    { tag: '', rect: { x: 0, y: 0, width: 0, height: 0 }, owners: [], source: null },
    { tag: 'p', owners: ['App'], source: { file: 'a.tsx', line: 3, column: 0 } },
  ]);
  // Marks differ from elements: the 7 is left out, not turned into a blank. An unknown shape
  // becomes a box, and a coordinate that is no number becomes 0.
  expect(picks[1]?.marks).toEqual([
    { kind: 'box', x1: 1, y1: 0, x2: 0, y2: 0 },
    { kind: 'arrow', x1: 0, y1: 0, x2: 0, y2: 0 },
  ]);
});

test.each([
  [0, 5, 'a.tsx'],
  [12, 0, 'a.tsx:12'],
  [12, 5, 'a.tsx:12:5'],
])('the place at line %d, column %d', (line, column, label) =>
  expect(sourceLabel({ file: 'a.tsx', line, column })).toBe(label),
);

test('the labels of picks', () => {
  const button = elementFrom({ tag: 'button', component: 'Save', text: 'x'.repeat(30) });
  const plain = elementFrom({ tag: 'p' });
  // The component is named in place of the tag, and 30 characters of text are cut to 23 and an
  // ellipsis.
  expect(elementLabel(button)).toBe(`<Save> ${'x'.repeat(23)}…`);

  const label = (data: object) => picksOf({ elements: [{ url: '/', ...data }] }).map(pickChipLabel);
  // The first element gives the name and "+2" counts the others.
  expect(label({ elements: [plain, button, plain] })).toEqual(['<p> +2']);
  expect(label({ elements: [plain] })).toEqual(['<p>']);
  expect(label({ kind: 'markup', elements: [plain], marks: [{}] })).toEqual(['Mark up · 1 mark']);
  // Without a kind the pick is read as "elements", but as it holds none, the label counts marks
  // instead.
  expect(label({})).toEqual(['Mark up · 0 marks']);
});
