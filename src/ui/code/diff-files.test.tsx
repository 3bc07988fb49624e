import { fireEvent, render, screen, within } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { DiffFiles } from './diff-files';
import { parseDiff } from './parse-diff';
import { RowsInSight } from './rows-in-sight';

const { wrapper } = testPhone();
const show = (diff: string) => render(<DiffFiles files={parseDiff(diff)} />, { wrapper });

const file = (path: string, ...lines: string[]) => [`diff --git a/${path} b/${path}`, ...lines].join('\n');
const change = (count: number) => ['@@ -1 +1 @@', ...Array.from({ length: count }, (_, index) => `+line ${index}`)];

test('the first three files are open, and each folds by itself', () => {
  const binary = file('src/b.png', 'Binary files a/src/b.png and b/src/b.png differ');
  const diff = [
    file('src/a.ts', '@@ -1,2 +1,2 @@', '-old', '+new', ' same'),
    binary,
    file('c'),
    file('d', ...change(1)),
  ];
  show(diff.join('\n'));
  screen.getByText('4 files · +2 −1');
  screen.getByText('A binary file: nothing to show line by line.');
  screen.getByText('Too big to show here.');
  screen.getByLabelText('d, 1 added, 0 removed. Unfold');
  expect(screen.queryByText('line 0')).toBeNull();

  screen.getByText('new');
  fireEvent.press(screen.getByLabelText('src/a.ts, 1 added, 1 removed. Fold'));
  expect(screen.queryByText('new')).toBeNull();
});

test.each([
  [['diff --git a/a b/b', 'similarity index 100%', 'rename from a', 'rename to b'], 'Renamed from a'],
  [['diff --git a/a b/b', 'similarity index 100%', 'copy from a', 'copy to b'], 'Copied from a'],
  [['diff --git a/a b/a', 'old mode 100644', 'new mode 100755'], 'Mode changed to 100755'],
  [['diff --git a/a b/a', 'new file mode 100644', 'index 0000000..e69de29'], 'An empty file'],
  [['diff --git a/a b/b', 'new mode 100755', '@@ -1 +1 @@', '+new'], 'Renamed from a · Mode changed to 100755'],
])('what happened to a file besides its lines: %j', (lines, words) => {
  show(lines.join('\n'));
  screen.getByText(words);
});

test('a long file shows its first lines, all when asked, and draws only those in sight', () => {
  show(file('a', ...change(20_000)));
  screen.getByText('1 file · +20000 −0');
  const rows = () => screen.UNSAFE_getByType(RowsInSight).props.rows.length;
  expect(rows()).toBe(200);
  fireEvent.press(within(screen.getByTestId('diff-all-a')).getByText('Show all 20001 lines'));
  fireEvent.press(screen.getByTestId('diff-file-a'));
  fireEvent.press(screen.getByTestId('diff-file-a'));
  expect(rows()).toBe(20_001);
  expect(screen.queryByTestId('diff-all-a')).toBeNull();
  expect(screen.getAllByText(/^line /).length).toBeLessThan(400);
});

test('what is left out of a few endless lines can be shown, too', () => {
  show(file('a.min.js', '@@ -1 +1 @@', `+${'x'.repeat(300_000)}`));
  fireEvent.press(screen.getByTestId('diff-all-a.min.js'));
  expect(screen.UNSAFE_getByType(RowsInSight).props.rows).toHaveLength(301);
});
