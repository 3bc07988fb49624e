import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { useOnce } from '@/ui/hooks/use-once';

import { Press } from './press';
import { TapShield } from './tap-shield';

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
