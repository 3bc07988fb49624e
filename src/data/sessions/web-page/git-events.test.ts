import { renderHook } from '@testing-library/react-native';

import { askSessionGit, useSessionGitCommand } from './git-events';

test('a command reaches the panel of its session, for as long as the panel is there', () => {
  const events = new EventTarget();
  Object.assign(window, {
    addEventListener: events.addEventListener.bind(events),
    removeEventListener: events.removeEventListener.bind(events),
    dispatchEvent: events.dispatchEvent.bind(events),
  });
  const handle = jest.fn();
  const { unmount } = renderHook(() => useSessionGitCommand('t-1', handle));
  askSessionGit('t-2', 'commit');
  expect(handle).not.toHaveBeenCalled();
  askSessionGit('t-1', 'commit');
  expect(handle).toHaveBeenCalledWith('commit');
  unmount();
  askSessionGit('t-1', 'commit');
  expect(handle).toHaveBeenCalledTimes(1);
});
