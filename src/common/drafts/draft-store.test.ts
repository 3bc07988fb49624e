/*
 * Tests that written words stay with the person who wrote them, through changes of account, sends
 * that end late and restarts of the app. `startApp` loads the modules anew, so that their memory
 * is empty, while `mockFiles` stands for the disk and lives on between starts. Time is faked, so a
 * test decides when a delayed write happens.
 */
import type * as Drafts from './drafts';
import type * as SendDraft from './send-draft';

/**
 * The names begin with "mock" because Jest lifts `jest.mock` above the other code and lets its
 * factories use only such outside variables.
 */
const mockFiles = new Map<string, string>();
/**
 * Collects the listeners that the modules subscribe. A test calls them with `false` to put the app
 * away.
 */
const mockPutAway = jest.fn();
let mockInFront = true;

jest.mock('@/platform/documents', () => ({
  readDocument: (name: string) => mockFiles.get(name) ?? null,
  writeDocument: (name: string, text: string) => void mockFiles.set(name, text),
  // Copies the text and leaves the old entry, which the next write replaces.
  setDocumentAside: (name: string) => void mockFiles.set(`${name}.unreadable`, mockFiles.get(name)!),
}));
jest.mock('@/platform/app-in-front', () => ({
  appInFront: () => mockInFront,
  subscribeAppInFront: mockPutAway,
}));
jest.useFakeTimers();

const KEY = 'chat:1';
const MARA = 'orvane-drafts-mara-tidewater.json';
const file = { key: 'f', name: 'a.txt', type: 'text/plain', uri: 'file:///a' };

/** What the app remembers is gone; its files are still there. */
function startApp() {
  jest.resetModules();
  // Forgets the listeners of the last start, which would otherwise be called together with the new
  // ones.
  mockPutAway.mockClear();
  /* eslint-disable @typescript-eslint/no-require-imports -- an import would give the modules of the last start */
  const { createQueryClient, startAfresh } = require('@/core/hub/query-client');
  // Taken from the same start as the other modules: a class loaded earlier would be another one,
  // and `instanceof` would not match.
  const { ApiError } = require('@/core/hub/client/api-error');
  const { draftOf, fillDraft, seedDraft, setDraft } = require('./drafts') as typeof Drafts;
  const { sendAhead, sendDraft } = require('./send-draft') as typeof SendDraft;
  /* eslint-enable */
  const client = createQueryClient();
  const leave = () => startAfresh(client);
  // Stands in for the hub's answer on who is signed in; person and company together choose the
  // words that are shown.
  const named = (person: string, company = 'tidewater') =>
    client.setQueryData(['me'], { person_id: person, workspace: { id: company } });
  return {
    ...{ draftOf, fillDraft, seedDraft, setDraft, sendAhead, sendDraft, leave, named, ApiError },
    text: () => draftOf(KEY).text,
    // Leaves first, so there is a moment without a known person between two accounts.
    show(person: string, company?: string) {
      leave();
      named(person, company);
    },
  };
}

beforeEach(() => mockFiles.clear());

test('each person finds their own words in each company, and nobody any before it is known who is shown', () => {
  const app = startApp();
  app.show('mara');
  app.fillDraft(KEY, 'Ines must not read this');
  app.leave();
  expect(app.text()).toBe('');
  app.named('ines');
  expect(app.text()).toBe('');
  app.fillDraft(KEY, 'Nor Mara this');
  app.show('mara', 'saltmarsh');
  expect(app.text()).toBe('');
  app.show('mara');
  expect(app.text()).toBe('Ines must not read this');
});

// "newer" is typed while nobody is known and joins "Older" on a new line. The suggestion is
// dropped in the first box, which has words by then, and stays in the empty second one.
test('what is written before the person is known comes behind their older words, and first words only into an empty box', () => {
  const app = startApp();
  app.show('mara');
  app.fillDraft(KEY, 'Older');
  app.leave();
  app.fillDraft(KEY, 'newer');
  app.seedDraft(KEY, 'Suggested');
  app.seedDraft('chat:2', 'Suggested');
  app.named('mara');
  expect([app.text(), app.draftOf('chat:2').text]).toEqual(['Older\nnewer', 'Suggested']);
});

test('a send whose answer comes after a change of account gives the words back to the one who sent', async () => {
  const app = startApp();
  const answers: (() => void)[] = [];
  // Stays open until the test calls the collected function, which rejects it.
  const send = () =>
    new Promise((_resolve, reject) => answers.push(() => reject(new app.ApiError(0, 'elsewhere', 'Too late'))));
  app.show('mara');
  app.fillDraft(KEY, 'Hello');
  app.fillDraft('chat:2', 'Hello');
  const ended = [app.sendDraft(KEY, send), app.sendAhead('chat:2', send)];
  app.show('ines');
  // Ines has the same text in the same box on purpose: the words given back must find Mara by who
  // sent them, not by what the box holds now.
  app.fillDraft(KEY, 'Hello');
  expect(await app.sendDraft(KEY, async () => {})).toBe('sent');
  app.fillDraft(KEY, 'Hello');
  for (const answer of answers) answer();
  await Promise.allSettled(ended);

  expect([app.text(), app.draftOf('chat:2').text]).toEqual(['Hello', '']);
  app.show('mara');
  expect([app.text(), app.draftOf('chat:2').text]).toEqual(['Hello', 'Hello']);
});

test('words, their files and what had just left its box outlive the app', () => {
  let app = startApp();
  app.show('mara');
  // One file is uploaded, one is under way and one has failed.
  const files = [{ ...file, id: 'on-hub' }, file, { ...file, error: 'Too big' }];
  app.setDraft(KEY, { text: 'Look', attachments: files });
  jest.advanceTimersByTime(900);
  expect(mockFiles.size).toBe(0);
  // The upload reports its progress again and again.
  app.setDraft(KEY, { attachments: files });
  // 900 + 100 ms after the first change the words are written, so the second change did not start
  // the wait again.
  jest.advanceTimersByTime(100);
  expect(mockFiles.has(MARA)).toBe(true);
  // The app may crash right after a press on "Send".
  app.fillDraft('chat:2', 'Sent');
  // The promise never settles, as when the app ends in the middle of a send. The words must be on
  // disk at once, without the timer moving.
  void app.sendAhead('chat:2', () => new Promise(() => {}));
  expect(mockFiles.get(MARA)).toContain('Sent');
  app.fillDraft('chat:2', 'Next');
  jest.advanceTimersByTime(1000);

  app = startApp();
  expect(app.text()).toBe('');
  app.show('mara');
  // The finished file stays as it was, the one under way becomes "Not uploaded", and the failed
  // one keeps its own error. "Sent" returns ahead of "Next", as it was written first.
  expect([KEY, 'chat:2'].map((key) => app.draftOf(key))).toEqual([
    { text: 'Look', attachments: [files[0], { ...file, error: 'Not uploaded' }, files[2]] },
    { text: 'Sent\nNext', attachments: [] },
  ]);

  app.fillDraft(KEY, 'Put away');
  // No time passes here, so it is the listener that has to write the words.
  mockPutAway.mock.calls.forEach(([listener]) => listener(false));
  app = startApp();
  app.show('mara');
  expect(app.text()).toBe('Put away');
});

test('words that arrive while the app is put away have left their box when it starts again', async () => {
  let app = startApp();
  app.show('mara');
  app.fillDraft(KEY, 'Hello');
  let arrive = () => {};
  const arrived = new Promise<void>((resolve) => (arrive = resolve));
  const sent = app.sendDraft(KEY, () => arrived);
  // The send is still open when the app is put away, so the file then holds "Hello". When the
  // words arrive, the emptied box must be written without waiting for the timer, which is not
  // moved again.
  mockInFront = false;
  mockPutAway.mock.calls.forEach(([listener]) => listener(false));
  arrive();
  await sent;
  mockInFront = true;

  app = startApp();
  app.show('mara');
  expect(app.text()).toBe('');
});

test('a file that was cut off is set aside, and the next words are kept', () => {
  // JSON that breaks off in the middle of a key, so that parsing throws.
  mockFiles.set(MARA, '[["chat:1",{"te');
  const app = startApp();
  app.show('mara');
  app.fillDraft(KEY, 'Again');
  jest.advanceTimersByTime(1000);
  // A `Map` keeps the place of a key that is set again, so the person's file comes first although
  // it was written last.
  expect([...mockFiles]).toEqual([
    [MARA, '[["chat:1",{"text":"Again","attachments":[]}]]'],
    [`${MARA}.unreadable`, '[["chat:1",{"te'],
  ]);
});
