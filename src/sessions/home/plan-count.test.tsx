/*
 * Checks that the label spells out the slash while the visible text keeps it.
 */
import { render, screen } from '@testing-library/react-native';

import { PlanCount } from './plan-count';

test('the count is read out in words', () => {
  render(<PlanCount count="3/7" done={false} />);
  expect(screen.getByLabelText('Plan 3 of 7 done')).toHaveTextContent('3/7');
});
