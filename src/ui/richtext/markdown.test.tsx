import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { setStringAsync } from 'expo-clipboard';
import { router } from 'expo-router';
import { openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';

import { setConnection } from '@/core/hub/client/connection';
import { projectsQuery } from '@/core/hub/projects/queries';
import type { Project } from '@/core/hub/projects/records';
import { toasts } from '@/ui/components/feedback/toasts';

import { FileLinksContext } from './file-links-context';
import { Markdown } from './markdown';

jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn(async () => true) }));
jest.mock('expo-router', () => ({ router: { push: jest.fn() } }));
jest.mock('expo-web-browser', () => ({ openBrowserAsync: jest.fn(async () => ({ type: 'opened' })) }));

jest.useFakeTimers();
beforeEach(() => jest.clearAllMocks());

test('a link opens the app’s own screen, the mail app or the browser', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  const client = new QueryClient();
  setConnection({ hub: 'https://hub.test', token: 'secret' });
  render(
    <QueryClientProvider client={client}>
      <Markdown text="[session](https://hub.test/sessions/7) [issue](https://hub.test/p/web/issues/12) [mail](MAILTO:ada@b.test) [page](Https://B.test/A)" />
    </QueryClientProvider>,
  );
  fireEvent.press(screen.getByText('session'));
  expect(router.push).toHaveBeenLastCalledWith('/session/7');

  // The projects are not known, and cannot be read.
  const read = jest.spyOn(client, 'fetchQuery').mockRejectedValue(new Error('No network'));
  await fireEvent.press(screen.getByText('issue'));
  expect(read).toHaveBeenCalledTimes(1);
  expect(openBrowserAsync).toHaveBeenLastCalledWith('https://hub.test/p/web/issues/12');
  client.setQueryData(projectsQuery.queryKey, [{ id: 'p1', key: 'WEB' } as Project]);
  fireEvent.press(screen.getByText('issue'));
  expect(router.push).toHaveBeenLastCalledWith('/issue/p1/12');

  fireEvent.press(screen.getByText('mail'));
  expect(openURL).toHaveBeenCalledWith('MAILTO:ada@b.test');
  expect(openBrowserAsync).toHaveBeenCalledTimes(1);
  fireEvent.press(screen.getByText('page'));
  expect(openBrowserAsync).toHaveBeenLastCalledWith('https://B.test/A');
  client.clear();
});

test('a file link opens where the screen can open the file, and is plain text elsewhere', () => {
  const open = jest.fn();
  const text = '[one](/src/a.ts:3) [two](/etc/b)';
  render(<Markdown text={text} />);
  expect(screen.queryByRole('link')).toBeNull();
  render(
    <FileLinksContext value={{ canOpen: (path) => path.startsWith('/src/'), open }}>
      <Markdown text={text} />
    </FileLinksContext>,
  );
  expect(screen.getAllByRole('link')).toHaveLength(1);
  fireEvent.press(screen.getByText('one'));
  expect(open).toHaveBeenCalledWith('/src/a.ts', 3);
});

test('code and tables are copied as text', async () => {
  render(<Markdown text={'```\nlet a;\n```\na|b\n-|-\n1|'} />);
  screen.getByText('code');
  const told = (text: string) => waitFor(() => expect(toasts().at(-1)).toMatchObject({ text }));
  fireEvent.press(screen.getByLabelText('Copy code'));
  expect(setStringAsync).toHaveBeenLastCalledWith('let a;');
  await told('Copied');
  fireEvent.press(screen.getByLabelText('Copy table as text'));
  expect(setStringAsync).toHaveBeenLastCalledWith('```\na  b\n-  -\n1\n```');
  await told('Copied table');
});

test('steps keep their numbers, and tasks have a box', () => {
  render(<Markdown text={'3. three\n\n   ```\n   code\n   ```\n\n4. four\n\n- [x] done\n- [ ] open'} />);
  expect(screen.getAllByText(/^\d\.$/).map((marker) => marker.props.children)).toEqual(['3.', '4.']);
  expect(screen.getAllByRole('image').map((box) => box.props.accessibilityLabel)).toEqual(['Done', 'Not done']);
});

test('a very long text is drawn piece by piece', () => {
  const count = 700;
  render(<Markdown text={Array.from({ length: count }, (_, at) => `${at + 1}. **a** b`).join('\n')} />);
  const drawn = () => screen.getAllByText(/^\d+\.$/).length;
  const first = drawn();
  expect(first).toBeLessThan(count / 2);
  fireEvent.press(screen.getByText('Show more'));
  expect(drawn()).toBeGreaterThan(first);
  while (screen.queryByText('Show more')) fireEvent.press(screen.getByText('Show more'));
  expect(drawn()).toBe(count);
});

test('a text that can be held cannot be selected', () => {
  const hold = jest.fn();
  const { rerender } = render(<Markdown text="words" />);
  expect(screen.getByText('words').props.selectable).toBe(true);
  rerender(<Markdown text="words" onLongPress={hold} />);
  expect(screen.getByText('words').props.selectable).toBe(false);
  fireEvent(screen.getByText('words'), 'longPress');
  expect(hold).toHaveBeenCalledTimes(1);
  rerender(<Markdown text="words" selectable={false} />);
  expect(screen.getByText('words').props.selectable).toBe(false);
});
