import { render, screen } from '@testing-library/react-native';
import { FlatList } from 'react-native';

import { CodeLines } from './code-lines-view';

const text = Array.from({ length: 500 }, (_, index) => `line ${index + 1}`).join('\n');
const opensAt = () => screen.UNSAFE_getByType(FlatList).props.initialScrollIndex;

test.each([
  [100, 96],
  [2, 0],
  [0, 0],
  [501, 0],
  [undefined, 0],
])('the line %p opens the text at the index %d', (line, index) => {
  render(<CodeLines text={text} line={line} />);
  expect(opensAt()).toBe(index);
});

test('a text too short to scroll shows the lines above the one it opens at', () => {
  render(<CodeLines text={'first\n2\n3\n4\n5\n6'} line={6} />);
  expect(screen.queryByText('first')).not.toBeNull();
});
