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
afterEach(() => jest.useRealTimers());

test('a question that takes the box from somebody who writes waits until they have stopped', () => {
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
  const window = screen.getByTestId('window');
  for (const letter of 'go on') {
    act(() => jest.advanceTimersByTime(900));
    expect([letter, window.children]).toEqual([letter, [expect.anything()]]);
    fireEvent(screen.getByTestId('window').children[0] as never, 'startShouldSetResponder');
  }
  act(() => jest.advanceTimersByTime(1000));
  expect(window).toBeEmptyElement();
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
