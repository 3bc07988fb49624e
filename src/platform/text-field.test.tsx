import { fireEvent, render, screen } from '@testing-library/react-native';

import { TextField } from './text-field';

test('a code can be filled in once more after the app has emptied its box', () => {
  const heard = jest.fn<void, [string]>();
  const box = (value: string) => <TextField testID="code" value={value} onChangeText={heard} />;
  // Android puts a text that it fills in behind the caret.
  const fillIn = () =>
    fireEvent(screen.getByTestId('code'), 'change', {
      nativeEvent: { text: '123456', selection: { start: 0, end: 0 } },
    });

  const { rerender } = render(box(''));
  for (let time = 1; time <= 2; time += 1) {
    fillIn();
    expect(heard).toHaveBeenLastCalledWith('123456');
    rerender(box('123456'));
    rerender(box(''));
  }
});

test('a word that is suggested for a box that has just been emptied keeps its first letters', () => {
  const heard = jest.fn<void, [string]>();
  const box = (value: string) => <TextField testID="box" value={value} onChangeText={heard} />;
  const tell = (event: string, text: string, end: number) =>
    fireEvent(screen.getByTestId('box'), event, {
      nativeEvent: { text, selection: { start: end, end } },
      timeStamp: 0,
    });

  const { rerender } = render(box(''));
  tell('change', 'Look there', 10);
  rerender(box('Look there'));
  rerender(box(''));
  tell('selectionChange', '', 0);
  tell('change', 'everything', 10);
  expect(heard).toHaveBeenLastCalledWith('everything');
});
