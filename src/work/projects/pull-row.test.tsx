/*
 * Checks the text and the spoken label of a pull request row, for one the hub keeps and for one
 * from GitHub, and that a press reaches the handler.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import type { PullListRow } from '@/data/pulls/project-pulls';

import { PullRow } from './pull-row';

/**
 * The fresh timestamp makes the age read "now".
 */
const row: PullListRow = {
  kind: 'orvane',
  id: 'p',
  ref: '!12',
  title: 'Tides',
  look: { label: 'Open', tone: 'accent', icon: 'pullRequest' },
  head: 'tides',
  base: 'main',
  where: '',
  updatedAt: new Date().toISOString(),
};
const github = { ...row, kind: 'github', ref: '#34', where: 'tidewater/web', authorLogin: 'ada' } as const;

// A given author name wins over the login, and the project key stands only before the hub's own
// numbers.
test.each([
  [row, 'HARB', undefined, 'HARB !12', 'Orvane · now'],
  [{ ...row, where: 'api' }, undefined, 'Ada', '!12', 'Ada · api · now'],
  [github, 'HARB', undefined, '#34', 'ada · tidewater/web · now'],
  [github, undefined, 'Ada', '#34', 'Ada · tidewater/web · now'],
])('a row (%#)', (given, projectKey, author, ref, facts) => {
  const onPress = jest.fn();
  render(<PullRow row={given} projectKey={projectKey} author={author} onPress={onPress} />);
  expect(screen.getByTestId('pull-p')).toHaveTextContent(`Tides${ref}tides → mainOpen${facts}`);
  // The spoken label leaves out the age and the branches.
  fireEvent.press(screen.getByLabelText(`Tides, ${ref}, ${facts.replace(' · now', '')}, Open`));
  expect(onPress).toHaveBeenCalled();
});
