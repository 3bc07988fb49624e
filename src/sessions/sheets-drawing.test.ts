// What only a tap or an agent brings onto the screen, drawn as Android would. A browser forgives what crashes there.
import { router } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { ASIDES } from 'local-hub/sample/session-asides';
import { change, log } from 'local-hub/session-log';
import { anyFault, hub, live, signIn } from 'local-hub/testing/whole-app';
import { ask, call, permission } from 'local-hub/turns';

/** Each road is a list of test ids to press. The last one must then be on the screen. */
async function walk(address: string, roads: (string | RegExp)[][]) {
  // The roads run one after another in the same app, so what one changes is still there for the
  // next. Their order can matter.
  for (const road of roads) {
    // The cast lets a plain string through where the router's type may want a known route.
    act(() => router.push(address as never));
    await live();
    for (const id of road.slice(0, -1)) {
      // A pattern such as /^also-add-/ can match many rows, and the first is pressed. The query
      // throws when nothing matches, so the exclamation mark hides no missing row.
      fireEvent.press(screen.getAllByTestId(id)[0]!);
      await live();
    }
    screen.getAllByTestId(road.at(-1)!);
    // The road stands on both sides of the comparison only so that a failure prints which road led
    // to the fault.
    expect({ road, faults: anyFault() }).toEqual({ road, faults: [] });
    // Goes back to the first screen of the stack, so that the sheets of this road do not lie under
    // the next one.
    act(() => router.dismissAll());
  }
}

// The sign-in is awaited before the routes are rendered, so the app starts with it done.
beforeEach(async () => {
  await signIn();
  renderRouter('src/app');
  await live();
});

// The six names unfold into pairs such as choice-device and device-sheet. The road through
// choice-repos needs a project with several repositories, as that chip is drawn only then; it also
// checks that the base sheet opens after a repository is picked.
test('the sheets of a new session', () =>
  walk('/new-session?project=harbour', [
    ['project-switch', 'project-sheet'],
    ...['device', 'scope', 'worktree', 'model', 'mode', 'work'].map((name) => [`choice-${name}`, `${name}-sheet`]),
    ['choice-also', /^also-add-/, 'also-added-0'],
    ['choice-repos', /^repos-sheet-/, 'base-sheet'],
    ['new-session-attach', 'new-session-attach-menu'],
  ]));

// The last id of a road is looked for and not pressed. So archive-confirm and move-device-go stand
// last, and the session is neither archived nor moved before the roads that follow.
test('the sheets of a session', async () => {
  await walk('/session/t-tidewater-13', [
    ['session-title', 'rename-title'],
    ['session-more', 'menu-snooze', 'snooze-hour'],
    ['session-more', 'menu-archive', 'archive-confirm'],
    ['session-more', 'menu-share', 'share-make-day', /^share-revoke-/],
    ['session-more', 'menu-moveDevice', /^move-device-m/, 'move-device-go'],
    ['session-more', 'menu-toChat', 'share-note'],
    ['next-prompts-more', 'next-prompt-option-0'],
    [/^tools-/, /^tool-call-/],
    [/^reply-more-/, 'message-ask', 'side-ask', 'side-clear'],
  ]);
  await walk('/session/t-tidewater-8', [
    ['meters', 'meters-fresh'],
    ['plan-strip', 'session-sheet'],
  ]);
  // Found by its count of jobs and not by a fixed id. If the sample had no such session, reading
  // its id below would fail the test.
  const withJob = hub.companies[0]!.threads.find(({ background_jobs }) => background_jobs > 0)!;
  await walk(`/session/${withJob.id}`, [['session-strip', /^stop-task-/]]);
});

// The page belongs to t-tidewater-13, but the entries are logged to t-tidewater-23. The start is
// logged alone first, so the call must read as running, and the result must then reach the sheet
// while it is open.
test('the calls of another session go on in their sheet', async () => {
  const company = hub.companies[0]!;
  const thread = company.threads.find(({ id }) => id === 't-tidewater-23')!;
  const [start, result] = call('build', 'Bash', { command: 'make' }, 'All is built');
  log({ hub, company }, thread, start!);
  act(() => router.push(`/session/t-tidewater-13/agents?agent=session:${thread.id}`));
  await live();
  fireEvent.press(screen.getAllByTestId(/^tools-/).at(-1)!);
  await live();
  screen.getByText('Running');
  log({ hub, company }, thread, result!);
  await live();
  screen.getByText('All is built');
});

test('every kind of row and of question', async () => {
  const company = hub.companies[0]!;
  const thread = company.threads.find(({ id }) => id === 't-tidewater-23')!;
  const place = { hub, company };
  act(() => router.push(`/session/${thread.id}`));
  await live();
  change(place, thread, { state: 'waiting' });
  const turns = [
    ...ASIDES,
    [permission('edit', 'Edit', { file_path: 'a.ts', old_string: 'a', new_string: 'b' }, 'edits')],
  ];
  // Faults are checked after each turn, so a failure comes up at the turn that caused it and not
  // at the end.
  for (const beats of turns) {
    for (const beat of beats) log(place, thread, beat);
    await live();
    expect(anyFault()).toEqual([]);
  }
  // The permission is the last of the turns, so its keys are still waiting here. getByTestId also
  // fails if more than one such key is on the screen.
  fireEvent.press(screen.getByTestId('permission-allow'));
  await live();
  // The list has followed all the way.
  screen.getByText('You allowed Edit');
  log(place, thread, ask('colour', [{ header: 'Look', question: 'Which colour?', options: [{ label: 'Blue' }] }]));
  await live();
  fireEvent.press(screen.getByTestId('ask-other-0'));
  expect(anyFault()).toEqual([]);
});
