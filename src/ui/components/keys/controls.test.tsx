/*
 * Renders the small controls and checks what a person feels, hears and sees of them: presses and
 * haptics, spoken labels, shrinking, counts, toasts and the pulse. Events are fired at the real
 * components, while haptics and the listener for reduced motion are replaced by mocks. Timers are
 * fake in the whole file, so a toast does not leave in the middle of a test.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';
import { AccessibilityInfo, StyleSheet } from 'react-native';

import { Pulse } from '@/platform/pulse';
import { ToastHost } from '@/ui/components/feedback/toast-host';
import { showToast, toasts } from '@/ui/components/feedback/toasts';
import { ListRow } from '@/ui/components/lists/list-row';
import { CountPill } from '@/ui/components/marks/count-pill';
import { StateDot } from '@/ui/components/marks/state-dot';

import type { KeyProps } from './key';
import { Key } from './key';
import { Press } from './press';

// Each haptic is refused, so a press has to get through even when the phone cannot be felt. The
// rest of the module stays real, as the tests compare with its `AndroidHaptics` values.
jest.mock('expo-haptics', () => ({
  ...jest.requireActual('expo-haptics'),
  performAndroidHapticsAsync: jest.fn(() => Promise.reject(new Error('This phone cannot do that.'))),
}));

let reportReducedMotion: (reduced: boolean) => void;
// Keeps the listener that was added last, whatever its event, so that a test can report a change
// of the setting itself.
jest.mocked(AccessibilityInfo.addEventListener).mockImplementation((_, report) => {
  reportReducedMotion = report as unknown as typeof reportReducedMotion;
  return { remove() {} } as ReturnType<typeof AccessibilityInfo.addEventListener>;
});

jest.useFakeTimers();
// Clears the recorded calls but not the implementations, so the mocks set up above work in each
// test.
beforeEach(() => jest.clearAllMocks());

// A busy or disabled key takes no press and gives no haptic, while `haptic: 'none'` silences only
// the haptic and the press still counts.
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

test('a screen reader hears all that stands in a row', () => {
  // The label is expected in another order than these props: the value and the trailing count come
  // before the subtitle.
  const row = { title: 'Inbox', subtitle: 'Mentions and questions', value: 'Muted', onPress: jest.fn() };
  render(<ListRow {...row} trailing={<CountPill count={6} />} trailingLabel={6} />);
  fireEvent.press(screen.getByLabelText('Inbox, Muted, 6, Mentions and questions'));
  expect(row.onPress).toHaveBeenCalled();
});

test.each(['press', 'longPress'])(
  'a %s means the row that was touched, when its view shows another one by then',
  (event) => {
    const done = jest.fn();
    const row = (id: string) => <Press testID={id} onPress={() => done(id)} onLongPress={() => done(id)} />;
    render(row('touched'));
    fireEvent(screen.getByTestId('touched'), 'pressIn');
    // The same view now has the handlers of another row, as happens when a list reuses its views.
    // The touch began on the first row, so the first event must still go there. After `pressOut`
    // that hold is over, and the second event goes to the row now shown.
    screen.rerender(row('other'));
    fireEvent(screen.getByTestId('other'), event);
    fireEvent(screen.getByTestId('other'), 'pressOut');
    fireEvent(screen.getByTestId('other'), event);
    expect(done.mock.calls.flat()).toEqual(['touched', 'other']);
  },
);

// A press with a position comes from a finger, and one without comes from a keyboard. The message
// has only a long press: a tap must not set it off, but a keyboard, which cannot hold, must reach
// it by pressing. The accessibility action runs the long press of both.
test.each([
  ['a finger taps', 'press', { pageX: 9, pageY: 9 }, ['open']],
  ['a keyboard presses', 'press', {}, ['open', 'menu of the message']],
  ['a switch holds', 'accessibilityAction', {}, ['menu', 'menu of the message']],
])('when %s, a row and a message that can be held do what they can', (_, event, nativeEvent, done) => {
  const did: string[] = [];
  render(
    <>
      <Press testID="row" onPress={() => did.push('open')} onLongPress={() => did.push('menu')} />
      <Press testID="message" onLongPress={() => did.push('menu of the message')} />
    </>,
  );
  for (const id of ['row', 'message']) fireEvent(screen.getByTestId(id), event, { nativeEvent });
  expect(did).toEqual(done);
});

test('what is pressed shrinks until it is let go, unless it is told to stay still', () => {
  render(
    <>
      <Press testID="shrinks" />
      <Press testID="still" scale={1} />
    </>,
  );
  // The empty name fires nothing and reads the size at rest. With `scale={1}` there must be no
  // transform at all, not even one of 1.
  const sizes = (id: string) =>
    ['', 'pressIn', 'pressOut'].map((event) => {
      if (event) fireEvent(screen.getByTestId(id), event);
      return StyleSheet.flatten(screen.getByTestId(id).props.style).transform;
    });
  expect(sizes('shrinks')).toEqual([[{ scale: 1 }], [{ scale: 0.97 }], [{ scale: 1 }]]);
  expect(sizes('still')).toEqual([undefined, undefined, undefined]);
});

test.each([
  [0, undefined],
  [99, 99],
  [100, '99+'],
])('a count of %d is shown as %p', (count, shown) => {
  render(<CountPill count={count} />);
  // The pattern matches any text, so `undefined` means that a count of 0 draws none. Up to 99 the
  // child is the number itself, and above that a string.
  expect(screen.queryByText(/./)?.props.children).toBe(shown);
});

test('the action of a toast runs when the toast has gone', () => {
  const left = jest.fn();
  render(<ToastHost />);
  // The action notes which toasts are left while it runs. The expected `[[[]]]` is one call with
  // one argument, an empty list: the toast was hidden before its action began.
  act(() => showToast('Archived', 'info', { label: 'Undo', onPress: () => left(toasts()) }));
  fireEvent.press(screen.getByLabelText('Undo'));
  expect(left.mock.calls).toEqual([[[]]]);
});

test('only a session at work pulses, and none when the phone asks for less motion', async () => {
  const pulses = () => screen.UNSAFE_queryByType(Pulse) !== null;
  render(<StateDot state="idle" />);
  expect(pulses()).toBe(false);
  screen.rerender(<StateDot state="working" />);
  // Lets promises that are still pending settle, and the updates that follow from them, before the
  // pulse is looked for.
  await act(async () => {});
  expect(pulses()).toBe(true);

  // The dot is not rendered again by the test, so the pulse has to stop because of the report
  // alone.
  act(() => reportReducedMotion(true));
  expect(pulses()).toBe(false);
});
