import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';

import { useOnce } from '@/ui/hooks/use-once';

import { Press } from './press';
import { TapShield, useTapsHeldFor } from './tap-shield';

/** The first key goes when it is pressed, and the next one moves up. */
function Shares({ again }: { again?: boolean }) {
  const [shares, setShares] = useState(['one', 'two']);
  return shares.map((share) => (
    <Press key={share} again={again} onPress={() => setShares((all) => all.filter((other) => other !== share))}>
      <Text>{share}</Text>
    </Press>
  ));
}

function Wake() {
  const [wake] = useOnce(async () => {});
  return (
    <Press onPress={wake}>
      <Text>one</Text>
    </Press>
  );
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  act(() => jest.runAllTimers());
  jest.useRealTimers();
});

test.each([
  ['types on slowly presses nothing', 900, 50, 10],
  ['taps a key again and again presses it', 400, 5, 3],
])('whoever a question cuts off in writing and who %s', (_name, pause, apart, lost) => {
  jest.spyOn(KeyboardController, 'isVisible').mockReturnValue(true);
  function Question() {
    useTapsHeldFor('May I?');
    return (
      <View testID="window">
        <TapShield />
      </View>
    );
  }
  render(<Question />);
  act(() => jest.advanceTimersByTime(900));
  const shields = () => screen.getByTestId('window').findAllByType(View);
  let taps = 0;
  for (; taps < 10 && shields().length > 0; taps++) {
    fireEvent(shields()[0]!, 'startShouldSetResponder', { nativeEvent: { pageX: 100 + taps * apart, pageY: 700 } });
    act(() => jest.advanceTimersByTime(pause));
  }
  expect(taps).toBe(lost);
});

test.each([
  ['a key that may be pressed again', () => <Shares again />, false],
  ['a key that goes', () => <Shares />, true],
  ['a key whose action is quickly done', () => <Wake />, true],
])('%s holds its place for a moment', async (_name, Keys, holds) => {
  render(
    <>
      <Keys />
      <View testID="window">
        <TapShield />
      </View>
    </>,
  );
  const finger = { nativeEvent: { pageX: 100, pageY: 200 } };
  await act(async () => void fireEvent.press(screen.getByText('one'), finger));
  const window = screen.getByTestId('window');
  if (holds) expect(window).not.toBeEmptyElement();
  else expect(window).toBeEmptyElement();
  act(() => jest.advanceTimersByTime(600));
  expect(window).toBeEmptyElement();
});
