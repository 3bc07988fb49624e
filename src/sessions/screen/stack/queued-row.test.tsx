import { fireEvent, render, screen } from '@testing-library/react-native';

import { QueuedRow } from './queued-row';

test('a message whose rewriting was cut short by a crash is not taken out', async () => {
  const onEdit = jest.fn();
  const item = { id: 'q', text: 'Drop the old table', editing: true } as const;
  const others = { onBegin: jest.fn(), onRemove: jest.fn(), onRelease: jest.fn(), onRetry: jest.fn() };
  await render(<QueuedRow item={item} onEdit={onEdit} {...others} />);
  await fireEvent(screen.getByTestId('queued-edit-q'), 'blur');
  expect(onEdit).toHaveBeenCalledWith('Drop the old table');
});
