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
