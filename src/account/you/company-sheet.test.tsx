/*
 * Presses companies in an open CompanySheet and checks when it asks to be closed: at once for the
 * current company, after success for another, and not at all when the hub refuses. The tests share
 * one hub and session, so a fault is cleared before the next test starts, and the one that really
 * switches stands last, as it leaves the session in the other company.
 */
import { fireEvent, render, screen, waitFor, within } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';
import { ActivityIndicator } from 'react-native';

import { onUnheardFailure } from '@/core/hub/changes/unheard-failures';
import { toasts } from '@/ui/components/feedback/toasts';

import { CompanySheet } from './company-sheet';

const { hub, session, wrapper } = testPhone();
const close = jest.fn();

async function open() {
  // The mock is shared too, and closings from an earlier test must not count.
  close.mockClear();
  render(<CompanySheet open onClose={close} />, { wrapper });
  await screen.findByTestId('company-tidewater');
}

const press = (company: string) => fireEvent.press(screen.getByTestId(`company-${company}`));

const spinners = () => screen.UNSAFE_queryAllByType(ActivityIndicator).length;

test('the current company only closes the sheet', async () => {
  await open();
  expect(within(screen.getByTestId('company-tidewater')).getByText('9 projects · 8 people · owner')).toBeOnTheScreen();
  const calls: string[] = [];
  hub.faults.follow((call) => void calls.push(call));
  press('tidewater');
  expect(close).toHaveBeenCalledTimes(1);
  expect(calls).toEqual([]);
});

test('a refusal is shown, and the sheet stays', async () => {
  await open();
  hub.faults.on('POST', { status: 500 });
  press('lantern');
  expect(await screen.findByText('The hub has a bad day.')).toBeOnTheScreen();
  expect(close).not.toHaveBeenCalled();
  hub.faults.clear();
});

test('whoever has closed the sheet hears of a refusal', async () => {
  const told = jest.fn();
  onUnheardFailure(told);
  await open();
  // The delay lets the refusal come after the unmount, when the sheet can no longer show it.
  hub.faults.on('POST', { delay: 20, status: 500 });
  press('lantern');
  screen.unmount();
  await waitFor(() => expect(told).toHaveBeenCalledWith('Company not changed', expect.anything()));
  hub.faults.clear();
});

test('another company is switched to', async () => {
  await open();
  // Keeps the switch pending long enough for the spinner to be seen.
  hub.faults.on('POST', { delay: 100 });
  press('lantern');
  await waitFor(() => expect(spinners()).toBe(1));
  // The only spinner is the one in the pressed row.
  expect(within(screen.getByTestId('company-lantern')).UNSAFE_queryAllByType(ActivityIndicator)).toHaveLength(1);
  await waitFor(() => expect(close).toHaveBeenCalledTimes(1));
  expect(session.companyId).toBe('lantern');
  expect(toasts().at(-1)).toMatchObject({ text: 'Switched company', tone: 'info' });
});
