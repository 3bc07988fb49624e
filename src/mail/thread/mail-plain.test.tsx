import { render, screen } from '@testing-library/react-native';

import { MailPlain } from './mail-plain';

const forwarded = '\n\n---------- Forwarded message ---------\nThe gauge is back.';

test.each([
  [forwarded, true],
  [`For you.${forwarded}`, false],
  ['\n\nOn Monday, Ada wrote:\n> The gauge is back.\n\nGood!', false],
])('of %j the old words are shown at once: %j', (text, shown) => {
  render(<MailPlain text={text} />);
  expect(screen.queryByText(/The gauge is back/) !== null).toBe(shown);
  expect(screen.queryByText('Show quoted text') !== null).toBe(!shown);
});
