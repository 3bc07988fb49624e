/*
 * Draws two sections of the You tab by themselves and checks the rows that depend on data:
 * Reports, usage and the current company. The tests share one hub and one query cache, so each
 * puts the cached answers it relies on in order first, and the last one removes a company for
 * good.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';
import type { ReactElement } from 'react';

import { meQuery } from '@/core/hub/people/queries';
import type { MeRecord } from '@/core/hub/people/records';
import { usageLimitsQuery } from '@/core/hub/usage/queries';

import { AccountSection } from './account-section';
import { YoursSection } from './yours-section';

const { hub, client, session, wrapper } = testPhone();
const show = (card: ReactElement) => render(card, { wrapper });

test.each<[Partial<MeRecord>, boolean]>([
  [{ role: 'owner' }, true],
  [{ role: 'member' }, false],
  [{ role: 'owner', may_view_reports: false }, false],
  [{ role: 'member', may_view_reports: true }, true],
])('%j has reports: %s', async (facts, shown) => {
  const me = await client.fetchQuery(meQuery);
  // may_view_reports is blanked before the facts are laid over it. So the first two cases are
  // decided by the role alone, and the last two show that a given value beats the role, both ways.
  client.setQueryData(meQuery.queryKey, { ...me, may_view_reports: undefined, ...facts });
  show(<YoursSection />);
  expect(screen.queryByTestId('open-reports') !== null).toBe(shown);
});

test('the usage row says what it is for until the limits are known', async () => {
  // The tests above draw the same section and may have left the limits in the cache.
  client.removeQueries({ queryKey: usageLimitsQuery.queryKey });
  show(<YoursSection />);
  expect(screen.getByTestId('open-usage')).toHaveTextContent(/What the agents used/);
  await waitFor(() => expect(screen.getByTestId('open-usage')).toHaveTextContent(/\d+% · /));
});

test('only who has several companies can go to another', async () => {
  show(<AccountSection />);
  await screen.findByText('One of your 2 companies');
  fireEvent.press(screen.getByTestId('company'));
  await screen.findByTestId('company-lantern');
  screen.unmount();

  // Takes away the last company, which must not be the one the session is in.
  hub.companies.pop();
  await client.invalidateQueries();
  expect(session.companyId).toBe('tidewater');
  show(<AccountSection />);
  await waitFor(() => expect(screen.getByText('Your company')).toBeOnTheScreen());
  fireEvent.press(screen.getByTestId('company'));
  expect(screen.queryByTestId('company-sheet')).toBeNull();
});
