import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';
import { AccessibilityInfo } from 'react-native';
import Animated from 'react-native-reanimated';

import { CountPill } from './count-pill';
import type { KeyProps } from './key';
import { Key } from './key';
import { StateDot } from './state-dot';
import { ToastHost } from './toast-host';
import { showToast, toasts } from './toasts';

jest.mock('expo-haptics', () => ({
  ...jest.requireActual('expo-haptics'),
  performAndroidHapticsAsync: jest.fn(() => Promise.reject(new Error('This phone cannot do that.'))),
}));

jest.useFakeTimers();
beforeEach(() => jest.clearAllMocks());

test.each<[Partial<KeyProps>, number, AndroidHaptics[]]>([
  [{}, 1, [AndroidHaptics.Clock_Tick]],
  [{ kind: 'primary' }, 1, [AndroidHaptics.Virtual_Key]],
  [{ kind: 'primary', haptic: 'none' }, 1, []],
  [{ busy: true }, 0, []],
  [{ disabled: true }, 0, []],
])('a key with %j takes %d presses and is felt as %j', (props, presses, felt) => {
  const pressed = jest.fn();
  render(<Key label="Send" onPress={pressed} {...props} />);
  fireEvent.press(screen.getByLabelText('Send'));
  expect(pressed).toHaveBeenCalledTimes(presses);
  expect(jest.mocked(performAndroidHapticsAsync).mock.calls.flat()).toEqual(felt);
});

test.each([
  [0, undefined],
  [99, 99],
  [100, '99+'],
])('a count of %d is shown as %p', (count, shown) => {
  render(<CountPill count={count} />);
  expect(screen.queryByText(/./)?.props.children).toBe(shown);
});

test('the action of a toast runs when the toast has gone', () => {
  const left = jest.fn();
  render(<ToastHost />);
  act(() => showToast('Archived', 'info', { label: 'Undo', onPress: () => left(toasts()) }));
  fireEvent.press(screen.getByLabelText('Undo'));
  expect(left.mock.calls).toEqual([[[]]]);
});

test('only a session at work pulses, and none when the phone asks for less motion', async () => {
  const pulses = () => screen.UNSAFE_queryByType(Animated.View) !== null;
  render(<StateDot state="idle" />);
  expect(pulses()).toBe(false);
  screen.rerender(<StateDot state="working" />);
  await act(async () => {});
  expect(pulses()).toBe(true);

  const [, report] = jest.mocked(AccessibilityInfo.addEventListener).mock.lastCall ?? [];
  act(() => void (report as unknown as (reduced: boolean) => void)(true));
  expect(pulses()).toBe(false);
});
