/*
 * Renders CodeLines and checks where it opens, how far to the right it shows, and which lines are
 * drawn. The place is read from the props given to LineScroller.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';

import { CodeLines } from './code-lines-view';
import { LineScroller } from './line-scroller';

const text = Array.from({ length: 500 }, (_, index) => `line ${index + 1}`).join('\n');
const scroller = () => screen.UNSAFE_getByType(LineScroller).props;

test.each([
  [100, 96],
  [2, 0],
  [0, 0],
  [501, 0],
  [undefined, 0],
])('the line %p opens the text at the index %d', (line, index) => {
  render(<CodeLines text={text} line={line} />);
  expect(scroller().opensAt).toBe(index);
});

test('a found word far to the right, in a line that takes several rows, is in sight', () => {
  render(<CodeLines text={`a\n${'b'.repeat(2500)}needle\nc`} line={2} mark="Needle" />);
  const { opensAt, showsUntil, width } = scroller();
  expect(opensAt).toBe(0);
  screen.getByText('needle');
  expect(showsUntil).toBeGreaterThan(width / 2);
  expect(showsUntil).toBeLessThan(width);
});

test('a text too short to scroll shows the lines above the one it opens at', () => {
  render(<CodeLines text={'first\n2\n3\n4\n5\n6'} line={6} />);
  expect(screen.queryByText('first')).not.toBeNull();
});

test('only the lines near the window are drawn, wherever it is scrolled to', () => {
  render(<CodeLines text={text} line={480} />);
  const drawn = () => ['line 1', 'line 250', 'line 500'].filter((line) => screen.queryByText(line));
  expect(drawn()).toEqual(['line 500']);
  // The second ScrollView is the one that scrolls down.
  fireEvent.scroll(screen.UNSAFE_getAllByType(ScrollView)[1]!, {
    nativeEvent: { contentOffset: { y: 240 * scroller().rowHeight } },
  });
  expect(drawn()).toEqual(['line 250']);
});
