/*
 * Checks that AgentFace sizes its text by its kind: on the same tile of 44, an emoji is set larger
 * than two letters.
 */
import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { AgentFace } from './agent-face';

test.each([
  ['letters', 'BB', { fontSize: 17, lineHeight: 20 }],
  ['an emoji', '🛠️', { fontSize: 23, lineHeight: 29 }],
])('%s fill the tile', (_name, face, size) => {
  render(<AgentFace look={{ face, color: 'slate' }} size={44} />);
  expect(StyleSheet.flatten(screen.getByText(face).props.style)).toMatchObject(size);
});
