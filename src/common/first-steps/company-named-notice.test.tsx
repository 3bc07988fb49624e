/*
 * Runs the notice against the hub of a test phone, through both ways out of it: keeping the name
 * and changing it. Each test first lets the hub fail and expects its words on the screen, then
 * clears the fault and tries again. The notice goes away because `Home` stops drawing it once the
 * workspace no longer counts as named by the hub.
 */
import { useQuery } from '@tanstack/react-query';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { meQuery } from '@/core/hub/people/queries';
import { toasts } from '@/ui/components/feedback/toasts';

import { CompanyNamedNotice } from './company-named-notice';

const { hub, client, session, wrapper } = testPhone('p-jonas');
hub.switchCompany(session, 'lantern');
const lantern = hub.companies.find(({ id }) => id === 'lantern')!;

/**
 * Applies only the `auto_named` condition; the check for the owner belongs to
 * `GettingStartedCard`.
 */
function Home() {
  const { data: me } = useQuery(meQuery);
  return me?.workspace.auto_named && <CompanyNamedNotice {...me.workspace} />;
}

const press = (id: string) => fireEvent.press(screen.getByTestId(id));

// The tests share one hub, and the rename is not undone here. The test that renames must therefore
// run last, as this setup waits for the old name.
beforeEach(async () => {
  lantern.autoNamed = true;
  client.clear();
  render(<Home />, { wrapper });
  await screen.findByText('We called your company Lantern Works.');
});

test('the name can be kept', async () => {
  hub.faults.on('POST', { status: 500 });
  press('company-keep-name');
  expect(await screen.findByText('The hub has a bad day.')).toBeOnTheScreen();
  hub.faults.clear();
  press('company-keep-name');
  await waitFor(() => expect(screen.queryByTestId('company-named-notice')).not.toBeOnTheScreen());
  expect(toasts().at(-1)).toMatchObject({ text: 'Company name kept', tone: 'success' });
});

test('the company can be renamed', async () => {
  press('company-rename-open');
  const name = screen.getByTestId('company-rename-input');
  expect(name.props.value).toBe('Lantern Works');
  fireEvent.changeText(name, ' Lantern Works ');
  expect(screen.getByTestId('company-rename-save')).toBeDisabled();
  fireEvent.changeText(name, ' Lamplight ');

  hub.faults.on('PATCH', { status: 500 });
  press('company-rename-save');
  expect(await screen.findByText('The hub has a bad day.')).toBeOnTheScreen();
  hub.faults.clear();
  // The second try goes through the keyboard instead of the key, so both ways into `save` are
  // covered.
  fireEvent(name, 'submitEditing');
  await waitFor(() => expect(screen.queryByTestId('company-named-notice')).not.toBeOnTheScreen());
  expect(lantern.name).toBe('Lamplight');
  expect(toasts().at(-1)).toMatchObject({ text: 'Renamed to Lamplight', tone: 'success' });
});
