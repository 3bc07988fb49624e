import { KIND } from '@/core/session/log/log-event';

import type { ServedHub } from '../e2e/phone';
import { placeOf } from '../e2e/phone';
import { sessionOn } from '../e2e/session-page';
import { fillConversation, say } from '../e2e/talk';
import { tellMessage } from '../local-hub/areas/channels';
import type { MemberVisit } from '../local-hub/calls';
import { change } from '../local-hub/session-log';
import { say as reply, think } from '../local-hub/turns';

import { expect, test } from './test';

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

test('signs in with a password', async ({ phone }) => {
  await phone.type('sign-in-email', 'mara@tidewater.example');
  await phone.type('sign-in-password', 'harbour');
  await phone.press('sign-in-submit');
  await phone.see('tab-you');
  expect(phone.words().join()).toContain('need you · 6 working');
});

test('signs in over the browser, also when Android ends the app behind it', async ({ phone }) => {
  await phone.press('sign-in-google');
  const { searchParams } = new URL(phone.app.otherApps.opened.at(-1)!);
  const chosen = new URLSearchParams({ next: searchParams.get('next')!, person: 'p-mara', app: 'phone' });
  const answer = await phone.hub.hub.fetch(new Request(`${phone.hub.address}/api/v1/auth/google/return?${chosen}`));
  phone.stop();
  await phone.open(answer.headers.get('Location')!.replace('orvane://', ''));
  await phone.see('tab-you');
});

test('answers a question, and sees the agent go on', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/session/t-tidewater-1');
  await phone.press('Keep the old behaviour');
  await phone.scroll('Something else', 400);
  await phone.press('Unit tests');
  await phone.press('Answer');
  await phone.see('You answered: Keep the old behaviour; Unit tests');
  await phone.see('All tests pass.');
});

test('a failure is read out, and of a working agent only what matters', async ({ phone }) => {
  await phone.type('sign-in-email', 'mara@tidewater.example');
  await phone.type('sign-in-password', 'wrong');
  const heard = phone.listen();
  await phone.press('sign-in-submit');
  expect(heard).toEqual(['That email and password do not belong together.']);

  const session = sessionOn(phone.hub as ServedHub, 't-tidewater-9');
  await phone.signIn('p-mara');
  await phone.open(session.route);
  const told = phone.listen();
  session.stream('The gauge stood ');
  await pause(1500);
  session.stream('in the shade.');
  session.change({ state: 'waiting' });
  await phone.rest();
  expect(told).toEqual(['Needs you']);
});

test('puts a name into the middle of a chat message', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/chat/c-harbour');
  await phone.type('chat-composer-input', 'Hello how are you today?');
  await phone.select('chat-composer-input', 'Hello '.length);
  await phone.type('chat-composer-input', '@jo');
  await phone.press('mention-tidewater-jonas');
  expect(await phone.written('chat-composer-input')).toBe('Hello @Jonas Okafor |how are you today?');
  await phone.press('chat-composer-send');
  await phone.see('Hello @Jonas Okafor how are you today?');
});

test('a message arrives once when its answer is lost on a connection that was used before', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/chat/c-harbour');
  const sent: string[] = [];
  phone.hub.hub.faults.follow((call) => {
    if (call !== 'POST /channels/c-harbour/messages') return undefined;
    return sent.push(call) === 1 ? { lose: 'answer' } : undefined;
  });
  await phone.type('chat-composer-input', 'Hello once');
  await phone.press('chat-composer-send');
  await phone.see('Hello once');
  expect(sent).toHaveLength(1);
});

test('a link that is held opens the menu of its message, and only a tap opens the link', async ({ phone }) => {
  const words = 'Write to Ines about these readings';
  const link = `[${words}](mailto:ines@tidewater.example)`;
  const served = phone.hub as ServedHub;
  await phone.signIn('p-mara');
  await phone.open('/chat/c-harbour');
  say(served, 'c-harbour', 'with-link', link);
  await phone.hold(words);
  await phone.see('Reply in thread');
  await phone.back();

  const session = sessionOn(served, 't-tidewater-9');
  session.log({ kind: KIND.text, data: { text: link } });
  await phone.open(session.route);
  await phone.hold(words);
  await phone.see('Copy');
  await phone.back();
  expect(phone.app.otherApps.opened).toEqual([]);
  await phone.press(words);
  expect(phone.app.otherApps.opened).toEqual(['mailto:ines@tidewater.example']);
});

test.describe('a long text', () => {
  const lines = Array.from({ length: 14 }, (_, line) => `Line ${line}`).join('\n');
  for (const [address, field] of [
    ['/mail/compose?draft=draft-audit', 'mail-body'],
    ['/calendar/time-off', 'off-note'],
    ['/chat/c-harbour', 'chat-composer-input'],
    ['/new-session?project=harbour', 'new-session-input'],
  ] as const) {
    test(`keeps its caret above the keyboard in ${field}`, async ({ phone }) => {
      await phone.signIn('p-mara');
      await phone.open(address);
      await phone.type(field, lines);
      expect(phone.caret()).not.toBeNull();
    });
  }
});

test('the keyboard goes when a sheet or another screen covers the text, which stays', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/chat/c-harbour');
  await phone.type('chat-composer-input', 'Half a thought');
  await phone.hold('Deployed to staging');
  expect(phone.app.keyboard.height).toBe(0);
  await phone.press('Reply in thread');
  await phone.see('#harbour · 0 replies');
  await phone.back();
  expect(phone.app.keyboard.height).toBe(0);
  expect(await phone.written('chat-composer-input')).toBe('Half a thought|');
});

test('whoever reads further up stays there when the keyboard opens and the box grows', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/chat/c-general');
  await phone.scroll('picture-file-gauge', -500);
  const before = await phone.place('Found it');
  await phone.type('chat-composer-input', 'Where\nwas\nit?');
  expect(await phone.place('Found it')).toEqual(before);
});

test('messages that come when the keyboard is open already stand above it', async ({ phone }) => {
  await phone.signIn('p-mara');
  phone.hub.hub.faults.follow((call) => (call.endsWith('/c-jonas/messages') ? { late: 3000 } : undefined));
  const opened = phone.open('/chat/c-jonas');
  await phone.press('chat-composer-input');
  await opened;
  await phone.see('Can you approve my session on the release machine? It waits for you.');
});

test('the log goes on following its agent while the keyboard moves, here and on another screen', async ({ phone }) => {
  await phone.signIn('p-mara');
  const session = sessionOn(phone.hub as ServedHub, 't-tidewater-18');
  session.change({ state: 'working' });
  await phone.open(session.route);
  let lines = 0;
  const writing = setInterval(() => session.stream(`Line ${++lines} of a long answer.\n\n`), 80);
  const steps = [
    () => phone.press('composer-input'),
    () => phone.back(),
    () => phone.open('/new-session?project=harbour'),
    () => phone.press('new-session-input'),
    () => phone.back(),
    () => phone.back(),
  ];
  for (const step of steps) {
    // The agent leaves it no rest to wait for.
    void step();
    await pause(1200);
  }
  clearInterval(writing);
  await phone.see(`Line ${lines} of a long answer.`);
});

for (const [kind, drawsFor] of Object.entries({ fast: 0, slow: 150 })) {
  test(`the log follows its agent again once a thought is folded on a ${kind} phone`, async ({ phone }) => {
    await phone.signIn('p-mara');
    const session = sessionOn(phone.hub as ServedHub, 't-tidewater-18');
    session.change({ state: 'working' });
    session.log(think('Where is the gauge?\n\n' + 'It is in Cork.\n\n'.repeat(40)));
    await phone.open(session.route);
    await phone.press('Where is the gauge?');
    await phone.scroll('Hide the thinking', 300);
    const { surface } = phone.app;
    const commit = surface.commit.bind(surface);
    surface.commit = (children) => {
      for (const end = performance.now() + drawsFor; performance.now() < end;);
      commit(children);
    };
    await phone.press('Hide the thinking');
    for (let line = 1; line <= 20; line++) {
      session.stream(`Line ${line} of a long answer.\n\n`);
      await pause(60);
    }
    await phone.see('Line 20 of a long answer.');
  });
}

test('a log that still fits on the screen goes on following its agent once a thought is folded', async ({ phone }) => {
  await phone.signIn('p-mara');
  const session = sessionOn(phone.hub as ServedHub, 't-tidewater-11');
  session.change({ state: 'working' });
  session.log(think('Where is the gauge?\n\nIt is in Cork.'));
  await phone.open(session.route);
  await phone.press('Where is the gauge?');
  await phone.press('Hide the thinking');
  session.stream('A line of a long answer.\n\n'.repeat(30) + 'The last line.');
  await phone.see('The last line.');
});

test('whoever reads in an answer finds their place again when it was completed under another screen', async ({
  phone,
}) => {
  await phone.signIn('p-mara');
  const session = sessionOn(phone.hub as ServedHub, 't-tidewater-18');
  session.change({ state: 'working' });
  await phone.open(session.route);
  const lines = Array.from({ length: 60 }, (_, line) => `Line ${line} of a long answer.`);
  const text = lines.join('\n\n').replace(/^Line \d5.*/gm, '```\n$&\n```');
  session.stream(text);
  await phone.scroll('Line 59 of a long answer.', -600);
  const before = await phone.place('Line 40 of a long answer.');
  await phone.open('/chat/c-harbour');
  session.log(reply(text));
  await phone.rest();
  await phone.back();
  expect(await phone.place('Line 40 of a long answer.')).toEqual(before);
});

test('after a message the conversation goes down with the keyboard, and does not hop', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/session/t-tidewater-19');
  await phone.type('composer-input', 'Look at Vigo');
  phone.hub.hub.agent.pace = 200;
  phone.hub.hub.faults.on('', { late: 20 });
  const newestBefore = 'log-row-70';
  void phone.press('composer-send');
  let [risen, last] = [0, 0];
  for (const end = Date.now() + 1200; Date.now() < end; await pause(8)) {
    if (!phone.shows(newestBefore)) continue;
    const { y } = await phone.place(newestBefore);
    risen += Math.max(last - y, 0);
    last = y;
  }
  // Each new row moves it up once.
  expect(risen).toBeLessThan(300);
});

test('a message that comes when the keyboard has just gone is in sight', async ({ phone }) => {
  const served = phone.hub as ServedHub;
  fillConversation(served, 'c-relay', 60);
  await phone.signIn('p-mara');
  await phone.open('/chat/c-relay');
  await phone.press('chat-composer-input');
  void phone.back();
  await pause(430);
  say(served, 'c-relay', 'news', 'The pump runs again.\n\nThe readings are late.\n\nNobody has to drive there.');
  await phone.see('Nobody has to drive there.');
});

test('somebody who reads back with the keyboard open stays there', async ({ phone }) => {
  fillConversation(phone.hub as ServedHub, 'c-relay', 60);
  await phone.signIn('p-mara');
  await phone.open('/chat/c-relay');
  await phone.type('chat-composer-input', 'Half a');
  await phone.scroll('log-row-old-59', -300);
  await phone.see('jump-newest');
});

test('whoever reads near the end of a chat stays there when a longer message above becomes short', async ({
  phone,
}) => {
  const served = phone.hub as ServedHub;
  fillConversation(served, 'c-relay', 60);
  const { company } = placeOf(served);
  const edited = company.messages.find(({ id }) => id === 'old-50')!;
  edited.body = 'A line\n'.repeat(30);
  await phone.signIn('p-mara');
  await phone.open('/chat/c-relay');
  await phone.scroll('log-row-old-59', -100);
  const before = await phone.place('log-row-old-57');
  edited.body = 'Short';
  tellMessage({ ...placeOf(served), userId: edited.author_id } as MemberVisit, 'updated', edited);
  await phone.rest();
  expect(await phone.place('log-row-old-57')).toEqual(before);
});

test('a search result leads to the words that were found, also with the keyboard open', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.type('session-search', 'modem');
  await phone.press('found-t-tidewater-7');
  await phone.see('Dropping the old modem driver would free 6 kB.');
});

test('whoever has written and reads further up stays there when a sheet opens and closes', async ({ phone }) => {
  fillConversation(phone.hub as ServedHub, 'c-relay', 60);
  await phone.signIn('p-mara');
  await phone.open('/chat/c-relay');
  await phone.type('chat-composer-input', 'Half a');
  await phone.back();
  await phone.scroll('log-row-old-59', -900);
  const before = await phone.place('log-row-old-46');
  await phone.hold('message-old-46');
  await phone.back();
  expect(await phone.place('log-row-old-46')).toEqual(before);
});

test('a field that is in sight stays where it is when it is pressed', async ({ phone }) => {
  const [draft] = (phone.hub as ServedHub).hub.companies[0]!.drafts;
  draft!.body = 'A line\n'.repeat(80);
  await phone.signIn('p-mara');
  await phone.open(`/mail/compose?draft=${draft!.id}`);
  await phone.scroll('mail-subject', 90);
  const before = await phone.place('mail-subject');
  await phone.press('mail-subject');
  expect(await phone.place('mail-subject')).toEqual(before);
});

test('a box that is drawn late, under another screen, leaves the caret where somebody writes', async ({ phone }) => {
  await phone.signIn('p-mara');
  phone.hub.hub.faults.follow((call) => (/repositories|machines/.test(call) ? { late: 2000 } : undefined));
  const opened = phone.open('/new-session?project=harbour');
  await phone.see('New session');
  void phone.open('/chat/c-harbour');
  await phone.type('chat-composer-input', 'Half a');
  await opened;
  await phone.type('chat-composer-input', ' thought');
  expect(await phone.written('chat-composer-input')).toBe('Half a thought|');
});

test('a comment that was just posted stands in sight', async ({ phone }) => {
  await phone.signIn('p-mara');
  phone.hub.hub.faults.on('', { late: 300 });
  await phone.open('/issue/harbour/issue-harb-15');
  for (const text of ['Seen it too.', 'Only on Fridays.', 'And at noon.']) {
    await phone.type('comment-input', text);
    await phone.press('comment-send');
    expect(phone.shows(text)).toBe(true);
  }
});

test('somebody who writes down a new issue writes on while a colleague makes a project', async ({ phone }) => {
  const { hub } = phone.hub;
  const company = hub.companies[0]!;
  await phone.signIn('p-mara');
  await phone.open('/issue/assist');
  await phone.type('assist-text', 'The alarm');
  await phone.select('assist-text', 'The '.length);
  company.projects.push({ ...company.projects[0]!, id: 'lock' });
  hub.announce(company, { type: 'project.created', project_id: 'lock', data: { id: 'lock' } });
  await phone.rest();
  await phone.type('assist-text', 'late ');
  expect(await phone.written('assist-text')).toBe('The late |alarm');
});

test('the form for a new issue stays with its project until a link names another', async ({ phone }) => {
  const { hub } = phone.hub;
  const company = hub.companies[0]!;
  await phone.signIn('p-mara');
  await phone.open('/issue/assist');
  await phone.see('HARB');
  company.projects.unshift({ ...company.projects[0]!, id: 'lock', key: 'LOCK' });
  hub.announce(company, { type: 'project.created', project_id: 'lock', data: { id: 'lock' } });
  await phone.rest();
  expect(phone.shows('HARB')).toBe(true);
  await phone.open('/issue/assist?project=gauge');
  await phone.see('GAUGE');
});

test("takes another day in the system's dialog", async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/calendar/time-off');
  await phone.press('off-to-day');
  await phone.chooseDate(new Date(2027, 2, 14));
  await phone.see('Sun 14 Mar 2027');
});

test('Back closes the keyboard first, then the screen, and at last the app', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/new-session?project=harbour');
  await phone.see('What should the agent do?');
  await phone.back();
  expect(phone.shows('What should the agent do?')).toBe(true);
  await phone.back();
  expect(phone.shows('What should the agent do?')).toBe(false);
  await phone.back();
  expect(phone.app.isInFront).toBe(false);
});

test('Back leads from Work to the tabs below it, also after the company was changed there', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.press('tab-calendar');
  await phone.open('/work');
  await phone.press('work-company');
  await phone.press('action-lantern');
  await phone.see('project-lamp');
  await phone.back();
  await phone.see('Agenda');
  await phone.back();
  await phone.see('new-session');
});

test('Back ends the rewriting of a queued message', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/session/t-tidewater-12');
  await phone.type('composer-input', 'Then deploy it');
  await phone.press('composer-send');
  // Until then the words stand in the box, and below the row the keyboard closes.
  await phone.see('Queued for when this turn ends');
  const { keyboard } = phone.app;
  await expect.poll(() => keyboard.height > 0 || keyboard.isMoving).toBe(false);
  await phone.rest();
  await phone.press('Then deploy it');
  await phone.see('Save');
  await phone.back();
  await expect.poll(() => phone.shows('Save')).toBe(false);
});

for (const [what, address, box, opens, inSheet] of [
  ['a message', '/session/t-tidewater-13', 'composer', 'ask-side', 'side-question'],
  ['a comment', '/issue/harbour/issue-harb-15', 'comment', 'issue-title', 'text-edit-input'],
] as const) {
  test(`sending ${what} puts the keyboard away, also after words in a sheet`, async ({ phone }) => {
    await phone.signIn('p-mara');
    await phone.open(address);
    await phone.type(`${box}-input`, 'Go');
    await phone.press(opens);
    await phone.type(inSheet, 'Why');
    await phone.press('sheet-close');
    await phone.type(`${box}-input`, ' on');
    await phone.press(`${box}-send`);
    expect(phone.app.keyboard.height).toBe(0);
  });
}

test('Back ends a search, a mailbox or a folder before it leaves the screen', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.type('session-search', 'tide');
  await phone.back();
  await phone.back();
  expect(await phone.written('session-search')).toBe('|');

  await phone.open('/mail');
  await phone.press('mail-places-open');
  await phone.press('mail-place-view:trash');
  await phone.see('Trash');
  await phone.back();
  await phone.see('Inbox');

  await phone.open('/ovgit/gauge-firmware');
  await phone.press('Code');
  await phone.press('entry-src');
  expect(phone.shows('entry-src')).toBe(false);
  await phone.back();
  await phone.see('entry-src');
  expect(phone.app.isInFront).toBe(true);
});

test.describe('with many sessions', () => {
  test.use({ sessions: 300 });

  test('a long list has its rows wherever one scrolls', async ({ phone }) => {
    await phone.signIn('p-mara');
    await phone.scroll('session-search', 5000);
    const branches = phone.words().filter((words) => words.startsWith('orvane/'));
    expect(branches.length).toBeGreaterThan(7);
  });

  for (const [what, from, to, state] of [
    ['many above them have left', 20, 40, 'archived'],
    ['agents above them got their answers', 0, 2, 'working'],
  ] as const) {
    test(`the rows in sight are there again after ${what} under another tab`, async ({ phone }) => {
      await phone.signIn('p-mara');
      await phone.scroll('session-search', 6000);
      const row = phone.words().find((words) => words.startsWith('orvane/'))!;
      const before = await phone.place(row);
      await phone.press('tab-chat');
      const place = placeOf(phone.hub as ServedHub);
      for (const thread of place.company.threads.slice(from, to)) change(place, thread, { state });
      await phone.rest();
      await phone.press('tab-index');
      await expect.poll(() => phone.words()).toContain(row);
      expect((await phone.place(row)).y).toBeCloseTo(before.y, 0);
    });
  }

  test('a session that was archived while it was open is gone as soon as the list is back', async ({ phone }) => {
    await phone.signIn('p-mara');
    await phone.scroll('session-search', 2000);
    const [, row] = phone.words().filter((words) => words.startsWith('orvane/'));
    const place = placeOf(phone.hub as ServedHub);
    const thread = place.company.threads.find(({ branch }) => branch === row)!;
    await phone.press(`session-${thread.id}`);
    change(place, thread, { state: 'archived' });
    await phone.rest();
    void phone.back();
    while (!phone.shows('sessions')) await pause(1);
    expect(phone.words()).not.toContain(row);
  });
});

test('a conversation starts at its end, and scrolls up to its beginning', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/session/t-tidewater-9');
  await phone.see('What would it cost us to keep the raw waveforms of DHR for 5 years?');
  await phone.scroll('What would it cost us to keep the raw waveforms of DHR for 5 years?', -2000);
  await phone.see('After an outage Helgoland sends 35 hours of data at once and everyone else waits. Fix the queue.');
});

test('a short message counts as read as soon as half of it is in sight', async ({ phone }) => {
  const served = phone.hub as ServedHub;
  fillConversation(served, 'c-relay', 60);
  await phone.signIn('p-mara');
  await phone.open('/chat/c-relay');
  for (const id of ['one', 'two']) say(served, 'c-relay', id, 'Ok');
  await phone.rest();
  const { height } = await phone.place('log-row-two');
  await phone.scroll('log-row-two', -200);
  say(served, 'c-relay', 'three', 'Ok');
  await phone.rest();
  const calls: string[] = [];
  served.hub.faults.follow((call) => void calls.push(call));
  await phone.scroll('log-row-old-59', 200 + height - 20);
  await expect.poll(() => calls).toContain('PUT /channels/c-relay/read');
});

test('the key that leads back to the end of a conversation covers nothing', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/session/t-tidewater-9');
  await phone.scroll('What would it cost us to keep the raw waveforms of DHR for 5 years?', -2000);
  const key = await phone.place('Latest · working');
  const below = await phone.place('plan-strip');
  expect(key.y + key.height).toBeLessThanOrEqual(below.y);
});
