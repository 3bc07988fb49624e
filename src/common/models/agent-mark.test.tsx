/*
 * Checks that a logo is filled with the ink of the initials beside it, except for "claude", whose
 * logo keeps another colour; an unknown agent follows the ink too.
 */
import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { Path } from 'react-native-svg';

import { AgentMark } from './agent-mark';

test.each([
  ['claude', true],
  ['codex', false],
  ['an agent that the app does not know', false],
])('the logo of %s has a colour of its own: %s', (provider, own) => {
  render(<AgentMark provider={provider} initials="CW" lit />);
  const { color } = StyleSheet.flatten(screen.getByText('CW').props.style);
  expect(screen.UNSAFE_getByType(Path).props.fill === color).toBe(!own);
});
