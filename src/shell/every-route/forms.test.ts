// Every form that keeps words: left without a word, it keeps nothing. Left with some, it is found again as it was left.
import fs from 'node:fs';
import path from 'node:path';

import type { Href } from 'expo-router';
import { router } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { hub, live, press, signIn } from 'local-hub/testing/whole-app';

const SRC = path.join(__dirname, '..', '..');
const SESSION = '/session/t-tidewater-1';
const PULL = '/pull/pull-harbour-web-231?kind=github';

interface Form {
  file: string;
  /** An address, and the keys from there to the form, by their test ids. */
  at: [address: string, ...road: string[]];
  box: string;
  /** The keys that make some choices. */
  choices?: string[];
  /** The key that sends the form, when that makes something. */
  makes?: string;
  /** Another address that puts its own words into the same box. */
  other?: string;
  /** The same form for another project, which has words of its own. */
  elsewhere?: string;
}

const FORMS: Form[] = [
  {
    file: 'calendar/event/event-form-view.tsx',
    at: ['/calendar/event'],
    box: 'event-title',
    makes: 'event-save',
    choices: [
      ...['event-calendar', 'pick-cal-company', 'event-repeat', 'pick-daily', 'event-alert-60'],
      ...['event-people', 'pick-tidewater-jonas', 'picker-done'],
    ],
  },
  {
    file: 'calendar/event/event-form-view.tsx',
    at: ['/calendar/event?id=event-1'],
    box: 'event-description',
    choices: ['event-people', 'pick-tidewater-ines', 'picker-done'],
  },
  {
    file: 'calendar/time-off/time-off-screen.tsx',
    at: ['/calendar/time-off'],
    box: 'off-note',
    makes: 'off-save',
    choices: ['off-kind-sick'],
  },
  {
    file: 'chat/conversation/conversation-keys.tsx',
    at: ['/chat/c-group', 'conversation-title', 'conversation-rename'],
    box: 'conversation-name',
  },
  {
    file: 'chat/messages/edit-sheet.tsx',
    at: ['/chat/c-harbour', 'hold message-c-harbour-3', 'action-edit'],
    box: 'edit-input',
  },
  {
    file: 'code/pulls/github/review-sheet.tsx',
    at: [PULL, 'pull-review'],
    box: 'review-text',
    makes: 'review-send',
    choices: ['review-comment'],
  },
  {
    file: 'code/pulls/github/merge-sheet.tsx',
    at: [PULL, 'pull-merge'],
    box: 'merge-message',
    makes: 'merge-send',
    choices: ['method-merge'],
  },
  {
    file: 'common/people/share-in-chat.tsx',
    at: ['/mail/mail-1', 'mail-more', 'action-share'],
    box: 'mail-share-note',
    makes: 'mail-share-to-c-harbour',
  },
  {
    file: 'mail/thread/mail-issue-sheet.tsx',
    at: ['/mail/mail-1', 'mail-more', 'action-issue'],
    box: 'mail-issue-title',
    makes: 'mail-issue-make',
    choices: ['mail-issue-project-GAUGE'],
  },
  {
    file: 'sessions/panels/git/commit-sheet.tsx',
    at: [`${SESSION}/changes`, 'changes-commit'],
    box: 'commit-message',
    makes: 'commit-send',
  },
  {
    file: 'sessions/panels/git/pull-request-sheet.tsx',
    at: [`${SESSION}/info`, 'git-pull'],
    box: 'pull-title',
    makes: 'pull-open',
  },
  {
    file: 'sessions/start/new-session-screen.tsx',
    at: ['/new-session?project=harbour&issue=issue-harb-15'],
    box: 'new-session-input',
    other: '/new-session?project=harbour&prompt=Another',
  },
  {
    file: 'work/assist/issue-assist-screen.tsx',
    at: ['/issue/assist'],
    box: 'assist-text',
  },
  {
    file: 'work/assist/issue-assist-screen.tsx',
    at: ['/issue/assist?project=harbour&text=From+a+mail'],
    box: 'assist-text',
    other: '/issue/assist?project=harbour&text=From+a+chat',
    elsewhere: '/issue/assist?project=gauge',
  },
  {
    file: 'work/issue/text-edit-sheet.tsx',
    at: ['/issue/harbour/issue-harb-15', 'edit-description'],
    box: 'text-edit-input',
  },
  {
    file: 'work/issues/new-issue-screen.tsx',
    at: ['/issue/new'],
    box: 'new-issue-title',
    makes: 'create-issue',
    choices: [
      ...['new-issue-more', 'field-priority', 'pick-high', 'field-assignee', 'pick-tidewater-jonas'],
      ...['field-project', 'pick-gauge'],
    ],
  },
  {
    file: 'work/issues/new-issue-screen.tsx',
    at: ['/issue/new?project=harbour'],
    box: 'new-issue-title',
    elsewhere: '/issue/new?project=gauge',
  },
  {
    file: 'work/milestones/milestone-sheet.tsx',
    at: ['/project/harbour/milestones', 'new-milestone'],
    box: 'milestone-name',
    makes: 'milestone-save',
    choices: ['day-month'],
  },
  {
    file: 'work/projects/create-project-sheet.tsx',
    at: ['/work', 'new-project'],
    box: 'project-name',
    makes: 'create-project',
    choices: ['segment-restricted'],
  },
];

/** All texts, what stands in the boxes, and what is chosen. */
const shown = () =>
  screen.root
    .findAll(({ type }) => typeof type === 'string')
    .flatMap(({ props, children }) => [
      ...children.filter((child) => typeof child === 'string'),
      ...(props.value === undefined ? [] : [`${props.testID}: ${props.value}`]),
      ...(props.accessibilityState?.selected ? [`${props.testID} is chosen`] : []),
    ])
    .sort();

const START = Date.now();

/** Opens a form anew, at the same time of day. */
async function open([address, ...road]: Form['at']) {
  if (router.canDismiss()) act(() => router.dismissAll());
  // By then no toast is left.
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  jest.setSystemTime(START);
  act(() => router.push(address as Href));
  await live();
  for (const key of road) await press(key);
  return shown();
}

beforeEach(async () => {
  await signIn();
  renderRouter('src/app', { initialUrl: '/nowhere' });
  await live();
});

test.each(FORMS)('$file $at', async ({ at, box, choices = [], other, elsewhere }) => {
  const choose = async () => {
    for (const key of choices) await press(key);
  };
  // What was new is read by the second time.
  await open(at);
  const first = await open(at);
  await choose();
  if (choices.length > 0) expect(shown()).not.toEqual(first);
  if (other) await open([other]);
  expect(await open(at)).toEqual(first);

  await choose();
  fireEvent.changeText(screen.getByTestId(box), 'Typed');
  // The words that a model has drafted are not asked for again.
  const left = shown().filter((text) => !text.startsWith('Drafted by'));
  if (elsewhere) {
    await open([elsewhere]);
    expect(screen.getByTestId(box)).toHaveProp('value', '');
  }
  expect(await open(at)).toEqual(expect.arrayContaining(left));
  if (screen.queryByTestId('start-afresh')) await press('start-afresh');
  else fireEvent.changeText(screen.getByTestId(box), '');
  expect(await open(at)).toEqual(first);
});

const makers = FORMS.flatMap(({ makes, ...form }) => (makes ? { ...form, makes } : []));

test.each(makers)('$file ends when it had arrived after all', async ({ at, box, choices = [], makes }) => {
  await open(at);
  for (const key of choices) await press(key);
  fireEvent.changeText(screen.getByTestId(box), 'Typed after all');
  // The hub gets it, and then the network is gone.
  const heard: string[] = [];
  hub.faults.follow((call) => {
    if (heard.length > 0) return { lose: 'request' };
    if (call.startsWith('GET') || /(presence|read)$/.test(call)) return undefined;
    heard.push(call);
    return { lose: 'answer' };
  });
  await press(makes);
  await act(() => jest.advanceTimersByTimeAsync(6000));
  expect(screen.getByTestId(box)).toHaveProp('value', 'Typed after all');

  hub.faults.clear();
  // By then something has been read.
  await act(() => jest.advanceTimersByTimeAsync(300_000));
  await live();
  expect([heard.length, screen.queryByTestId(box)]).toEqual([1, null]);
});

test('no form is missing here', () => {
  const files = fs.readdirSync(SRC, { recursive: true, encoding: 'utf8' });
  const keeping = files.filter(
    (file) =>
      /\.tsx$/.test(file) &&
      !/\.test\./.test(file) &&
      /\b(useKeptForm|seedDraft)\(/.test(fs.readFileSync(path.join(SRC, file), 'utf8')),
  );
  expect(keeping.sort()).toEqual([...new Set(FORMS.map(({ file }) => file))].sort());
});
