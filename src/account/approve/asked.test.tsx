import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { askForSignIn } from 'local-hub/areas/phone-approvals';
import { testPhone } from 'local-hub/testing/phone';

import { Asked } from './asked';

const { hub, wrapper } = testPhone();
const press = (id: string) => fireEvent.press(screen.getByTestId(id));

async function open(code = '') {
  const request = askForSignIn(hub, 'okhttp/4.12.0');
  render(<Asked code={code || request.code} />, { wrapper });
  return request;
}

test('a decision that got lost can be made again', async () => {
  const request = await open();
  await screen.findByText('Orvane app on Android');
  hub.faults.on('POST', { lose: 'request' });
  press('deny');
  await screen.findByText('Could not reach the server. Try again.');
  hub.faults.clear();
  press('deny');
  await screen.findByText('Denied');
  expect(request.outcome).toBe('Your phone said no.');
});

test('a decision of which only the answer got lost is not denied afterwards', async () => {
  const request = await open();
  const tile = await screen.findByTestId(`number-${request.number}`);
  hub.faults.on('POST', { lose: 'answer' });
  fireEvent.press(tile);
  await screen.findByText('Could not reach the server. Try again.');
  hub.faults.clear();
  press('deny');
  await screen.findByText(/^This sign-in has been answered already/);
  expect(request.outcome).toMatch('Signed in');
});

test('a second tap does not take the first one back', async () => {
  const { number } = await open();
  const tile = await screen.findByTestId(`number-${number}`);
  // Both taps come before the next drawing.
  act(() => {
    fireEvent.press(tile);
    fireEvent.press(tile);
  });
  await screen.findByText('Approved');
});

test('a number that comes as a text goes back as it came', async () => {
  Object.assign(await open(), { number: '07', numbers: ['07', '42', '71'] });
  fireEvent.press(await screen.findByTestId('number-07'));
  await screen.findByText('Approved');
});

test('the wrong number ends it', async () => {
  const { numbers, number } = await open();
  await screen.findByTestId('deny');
  press(`number-${numbers.find((other) => other !== number)}`);
  await screen.findByText('That was not the number on the other screen. Start again there.');
  expect(screen.getByTestId('approve-done')).toBeOnTheScreen();
  expect(screen.queryByTestId('deny')).toBeNull();
});

test('a code that nobody waits with is said so', async () => {
  await open('AAAA-0000');
  await screen.findByText('No screen waits with this code. Start again on the computer.');
});
