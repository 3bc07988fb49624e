/*
 * Shows the update card in each phase with the updater mocked, and checks its words and what its
 * keys do. The mocks only note their name in `done`, so the phase stays put while `pressAll` goes
 * through the keys.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { AppUpdateCard } from './app-update-card';
import type { Release } from './records';
import type { UpdatePhase } from './update-state';

/**
 * One object for the whole file: the mocks read it when they are called, so each test can refill
 * it before drawing.
 */
const mockUpdater = { phase: { kind: 'idle' } as UpdatePhase, canSelfInstall: true, done: [] as string[] };
jest.mock('./updater', () => ({
  useAppUpdate: () => mockUpdater,
  canSelfInstall: () => mockUpdater.canSelfInstall,
  downloadAndInstall: () => mockUpdater.done.push('download'),
  install: (_release: unknown, file: string) => mockUpdater.done.push(`install ${file}`),
  cancelDownload: () => mockUpdater.done.push('cancel'),
  skipVersion: () => mockUpdater.done.push('skip'),
  later: () => mockUpdater.done.push('later'),
}));

const release: Release = { version: '1.5.0+7', url: '', sha256: '', size: 1, notes: 'Faster lists', publishedAt: '' };

/** Draws the card and presses each of its keys. Gives what they did. */
function pressAll(phase: UpdatePhase, canSelfInstall = true) {
  Object.assign(mockUpdater, { phase, canSelfInstall, done: [] });
  render(<AppUpdateCard />);
  // The query must bear an empty result, as the card has no keys while it verifies and is absent
  // after a failed check.
  screen.queryAllByRole('button').forEach((key) => fireEvent.press(key));
  return mockUpdater.done;
}

// The keys are listed in the order they are drawn. A megabyte is 1024 * 1024 bytes here: 13e6
// bytes are 12.4 and 5e7 are 47.7, shown as 12 of 48.
test.each<[UpdatePhase, string, string[]]>([
  [{ kind: 'offer', release }, 'Faster lists', ['download', 'skip', 'later']],
  [{ kind: 'downloading', release, written: 13e6, total: 5e7 }, '12 of 48 MB', ['cancel']],
  [{ kind: 'verifying', release }, 'Checking the download…', []],
  [{ kind: 'allow', release }, 'Allow installs', ['download', 'later']],
  [{ kind: 'ready', release, file: 'a.apk' }, 'The installer is open', ['install a.apk', 'later']],
  [{ kind: 'failed', release, message: 'It broke.' }, 'It broke.', ['download', 'skip', 'later']],
])('each phase has its words and keys (%#)', (phase, words, done) => {
  expect(pressAll(phase)).toEqual(done);
  expect(screen.getByTestId('app-update')).toHaveTextContent(words, { exact: false });
});

test('an app that cannot install offers no download', () => {
  expect(pressAll({ kind: 'offer', release }, false)).toEqual(['skip', 'later']);
});

// With no release there is nothing to offer again, so the failure is not told here.
test('a check that failed has no card', () => {
  pressAll({ kind: 'failed', release: null, message: 'The hub answered 500.' });
  expect(screen.queryByTestId('app-update')).toBeNull();
});
