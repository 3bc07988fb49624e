import { fireEvent, render, screen, within } from '@testing-library/react-native';

import { DiffFiles } from './diff-files';
import { parseDiff } from './parse-diff';
import { shownHunks } from './shown-hunks';

const file = (path: string, ...lines: string[]) => [`diff --git a/${path} b/${path}`, ...lines].join('\n');
const change = (count: number) => ['@@ -1 +1 @@', ...Array.from({ length: count }, (_, index) => `+line ${index}`)];

test.each([
  [[250], [199]],
  [[199, 5], [199]],
  [
    [198, 5],
    [198, 0],
  ],
  [
    [100, 100],
    [100, 98],
  ],
])('of hunks of %j lines, 200 rows show %j', (hunks, shown) => {
  const [parsed] = parseDiff(file('a', ...hunks.flatMap(change)));
  expect(shownHunks(parsed!.hunks, 200).map((hunk) => hunk.lines.length)).toEqual(shown);
});

test('the first three files are open, and each folds by itself', () => {
  const binary = file('src/b.png', 'Binary files a/src/b.png and b/src/b.png differ');
  const diff = [
    file('src/a.ts', '@@ -1,2 +1,2 @@', '-old', '+new', ' same'),
    binary,
    file('c'),
    file('d', ...change(1)),
  ];
  render(<DiffFiles files={parseDiff(diff.join('\n'))} />);
  screen.getByText('4 files · +2 −1');
  screen.getByText('A binary file: nothing to show line by line.');
  screen.getByText('Too big to show here.');
  screen.getByLabelText('d, 1 added, 0 removed. Unfold');
  expect(screen.queryByText('line 0')).toBeNull();

  screen.getByText('new');
  fireEvent.press(screen.getByLabelText('src/a.ts, 1 added, 1 removed. Fold'));
  expect(screen.queryByText('new')).toBeNull();
});

test('a long file shows all its lines when asked, and keeps showing them', () => {
  render(<DiffFiles files={parseDiff(file('a', ...change(200)))} />);
  screen.getByText('1 file · +200 −0');
  expect(screen.queryByText('line 199')).toBeNull();
  fireEvent.press(within(screen.getByTestId('diff-all-a')).getByText('Show all 201 lines'));
  screen.getByText('line 199');
  fireEvent.press(screen.getByTestId('diff-file-a'));
  fireEvent.press(screen.getByTestId('diff-file-a'));
  screen.getByText('line 199');
  expect(screen.queryByTestId('diff-all-a')).toBeNull();
});
