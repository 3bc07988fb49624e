import { render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { useKeyboardState } from 'react-native-keyboard-controller';

import { ConversationList } from './conversation-list';

test('what stands below can ride up by the height of the keyboard without leaving the screen', () => {
  const keyboard = { isVisible: true, height: 300 } as Parameters<Parameters<typeof useKeyboardState>[0] & object>[0];
  jest.mocked(useKeyboardState).mockImplementation((read) => (read ? read(keyboard) : keyboard) as never);
  render(<ConversationList testID="list" rows={[]} draw={() => null} instead={<View />} />);
  expect(screen.getByTestId('list')).toHaveStyle({ minHeight: 300 });
});
