import type { Locator, Page } from '@playwright/test';

import { holdBack, holdCall } from './hold';
import { placeOf } from './phone';
import { watchRedraws } from './redraws';
import { fillConversation, say } from './talk';
import { answer } from './taps';
import { expect, test } from './test';

const MESSAGES = '[data-testid^="message-"][role=group]';

const messageWith = (page: Page, text: string) => page.locator(MESSAGES).filter({ hasText: text }).last();
/**
 * The press is long: on a busy machine the page may hear of a short one only when it is over, and take it for a tap.
 */
const hold = (message: Locator) =>
  expect(async () => {
    await message.click({ delay: 600, position: { x: 8, y: 8 } });
    await expect(message.page().getByTestId('message-menu')).toBeVisible({ timeout: 2000 });
  }).toPass();
const topOf = async (part: Locator) => (await part.boundingBox())?.y ?? NaN;

async function send(page: Page, text: string, box = 'chat-composer') {
  await page.getByTestId(`${box}-input`).fill(text);
  await page.getByTestId(`${box}-send`).click();
}

async function attach(page: Page, name: string) {
  await page.getByTestId('chat-composer-attach').click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId('chat-composer-attach-files').click();
  await (await chooser).setFiles({ name, mimeType: 'text/csv', buffer: Buffer.from('time,level\n04:12,3.4\n') });
  await expect(page.getByTestId(`chat-composer-files-${name}`)).toHaveAttribute('aria-label', name);
}

test('two people talk: typing, the unread line, reactions, edits, replies and deleting', async ({ openAs }) => {
  const mara = await openAs('p-mara', '/chat');
  const jonas = await openAs('p-jonas', '/chat/c-jonas');
  const row = mara.getByTestId('channel-c-jonas');
  const tab = mara.getByTestId('tab-chat');
  await expect(row).toHaveAccessibleName(/^Jonas Okafor, 1 unread, Can you approve/);
  await expect(tab).toHaveAccessibleName('Chat, 15');
  await row.click();
  await expect(mara.getByTestId('unread-line')).toHaveText('1 new message');

  await jonas.getByTestId('chat-composer-input').fill('The modem');
  await expect(mara.getByTestId('typing-line')).toHaveText('Jonas Okafor is typing…');
  await send(jonas, 'The modem is back');
  await expect(messageWith(mara, 'The modem is back')).toBeVisible();
  await expect(mara.getByTestId('typing-line')).toBeHidden();
  await send(mara, 'Good to hear');
  await expect(messageWith(mara, 'Good to hear')).toBeVisible();
  await mara.getByTestId('back').click();
  await expect(row).toHaveAccessibleName('Jonas Okafor, You: Good to hear');
  await expect(tab).toHaveAccessibleName('Chat, 14');

  // After coming back, the line stands above what is new since, not above what was new at the last visit.
  await send(jonas, 'And gone again');
  await expect(row).toHaveAccessibleName('Jonas Okafor, 1 unread, And gone again');
  await row.click();
  const news = messageWith(mara, 'And gone again');
  const line = mara.getByTestId('unread-line');
  await expect(async () => {
    expect(await topOf(line)).toBeGreaterThan(await topOf(messageWith(mara, 'Good to hear')));
    expect(await topOf(line)).toBeLessThan(await topOf(news));
  }).toPass();

  await hold(news);
  await expect(mara.getByTestId('action-edit')).toBeHidden();
  await mara.getByTestId('react-👀').click();
  await expect(jonas.getByLabel('👀 1: Mara Lindqvist. Add yours')).toBeVisible();

  await hold(news);
  await mara.getByTestId('action-reply').click();
  await expect(mara.getByText('No replies yet. Write the first one.')).toBeVisible();
  await send(mara, 'Since when?', 'thread-composer');
  await expect(mara.getByText('Jonas Okafor · 1 reply')).toBeVisible();
  await mara.getByTestId('thread-close').click();
  await expect(mara.getByText('Since when?', { exact: true })).toBeHidden();
  await expect(messageWith(jonas, 'And gone again').getByLabel('1 reply')).toBeVisible();

  await hold(messageWith(jonas, 'And gone again'));
  await jonas.getByTestId('action-edit').click();
  await jonas.getByTestId('edit-input').fill('And gone for good');
  await jonas.getByTestId('edit-save').click();
  await expect(messageWith(mara, 'And gone for good')).toContainText('edited');

  for (const key of ['Cancel', 'Delete']) {
    await hold(messageWith(jonas, 'And gone for good'));
    await jonas.getByTestId('action-delete').click();
    await answer(jonas, key);
  }
  await expect(messageWith(mara, 'This message was deleted.').getByLabel('1 reply')).toBeVisible();
});

test('a message that grows under its words pushes the next one down', async ({ openAs }) => {
  const page = await openAs('p-mara', '/chat/c-jonas');
  for (const text of ['Bring cofee', 'Thanks']) {
    await send(page, text);
    await expect(messageWith(page, text)).not.toContainText('Sending…');
  }
  await hold(messageWith(page, 'Bring cofee'));
  await page.getByTestId('action-edit').click();
  await page.getByTestId('edit-input').fill('Bring coffee');
  await page.getByTestId('edit-save').click();
  const grown = messageWith(page, 'Bring coffee');
  await expect(grown).toContainText('edited');
  await expect(async () => {
    const { y, height } = (await grown.boundingBox())!;
    expect(await topOf(messageWith(page, 'Thanks'))).toBeGreaterThanOrEqual(y + height);
  }).toPass();
});

test('a conversation shows where the news begin, though their count comes later', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/chat');
  const row = page.getByTestId('channel-c-relay');
  await expect(row).toContainText('No messages yet');
  const release = await holdBack(page, 'GET', /\/channels(\?|$)/);
  say(served, 'c-relay', 'new-1', 'Are you there?');
  await expect(row).toContainText('Are you there?');
  await row.click();
  await expect(page.getByTestId('message-new-1')).toBeVisible();
  release();
  await expect(page.getByTestId('unread-line')).toHaveText('1 new message');
});

test('a conversation that is still being read does not begin with what was just written', async ({ openAs }) => {
  const page = await openAs('p-mara', 'about:blank');
  const release = await holdBack(page, 'GET', /\/c-jonas\/messages/);
  await page.goto('/chat/c-jonas');
  await page.getByTestId('chat-composer-input').fill('I am on my way');
  await page.getByTestId('chat-composer-send').click();
  const conversation = page.getByTestId('conversation');
  await expect(conversation).toContainText('I am on my way');
  await expect(page.getByTestId('conversation-start')).toHaveCount(0);
  release();
  await expect(conversation).toContainText('It is always the modem.');
  await expect(conversation).toContainText('I am on my way');
});

test('a message names a person, an agent, a session, an issue and a pull request, and carries a file', async ({
  openAs,
}) => {
  const page = await openAs('p-mara', '/chat/c-relay');
  await expect(page.getByTestId('conversation-empty')).toBeVisible();
  const input = page.getByTestId('chat-composer-input');
  for (const [typed, choice] of [
    ['@jon', 'mention-tidewater-jonas'],
    ['@sco', 'mention-agent-scout'],
    ['#fast', 'ref-session-t-tidewater-1'],
    ['#HARB-18', 'ref-issue-issue-harb-18'],
    ['#HARB!12', 'ref-pull-orvane-pull-harbour-12'],
  ] as const) {
    await input.pressSequentially(typed);
    await page.getByTestId(choice).click();
  }
  // A name that is chosen in the middle of the text leaves the caret behind itself.
  await page.keyboard.press('Control+Home');
  await page.keyboard.type('@yuk');
  await page.getByTestId('mention-tidewater-yuki').click();
  await page.keyboard.type('and ');
  await expect(input).toHaveValue(/^@Yuki Tanabe and @Jonas Okafor @Scout #Alarm .* #HARB-18 #HARB!12 $/);
  await expect(page.getByTestId('chat-composer-share').getByRole('switch')).toBeChecked();
  await attach(page, 'levels.csv');
  await page.getByTestId('chat-composer-send').click();

  await expect(page.getByTestId('token-person-tidewater-jonas')).toHaveText('@Jonas Okafor');
  await expect(page.getByText('Scout is on it')).toBeVisible();
  await expect(messageWith(page, 'I am looking into it')).toContainText('on behalf of Mara Lindqvist');
  await expect(page.getByLabel(/^Open levels\.csv/)).toBeVisible();

  const share = page.getByTestId('card-share-t-tidewater-1');
  await expect(share).toHaveText('Stop sharing');
  await share.click();
  await expect(share).toHaveText('Share here');

  for (const [part, address] of [
    ['card-session-t-tidewater-1', /session\/t-tidewater-1$/],
    ['token-ref-issue-harb-18', /issue\/harbour\/issue-harb-18$/],
    ['card-pull-orvane-pull-harbour-12', /pull\/orvane-pull-harbour-12\?kind=orvane$/],
  ] as const) {
    await page.getByTestId(part).click();
    await expect(page).toHaveURL(address);
    await page.goBack();
  }
  await expect(messageWith(page, 'I am looking into it')).toBeVisible();
});

test('an agent that came as a guest is let do the work', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/chat/c-gauge');
  served.hub.faults.on('POST /agent-wakes', { status: 409 });
  const letIt = async () => {
    await page.getByTestId(/^wake-upgrade-(?!error)/).click();
    await expect(page.getByTestId('upgrade-quote')).toContainText('battery life');
    await page.getByTestId('upgrade-confirm').click();
  };
  await letIt();
  await expect(page.getByRole('alert')).toBeVisible();
  served.hub.faults.clear();
  await letIt();
  await expect(page.getByText('Quill is on it, with its own settings')).toBeVisible();
});

test('conversations are made, renamed, filled and left', async ({ openAs, served }) => {
  const { channels } = placeOf(served).company;
  const page = await openAs('p-mara', '/chat');
  const title = page.getByTestId('conversation-title');
  const start = page.getByTestId('new-start');

  await page.getByTestId('new-conversation').click();
  await page.getByTestId('pick-tidewater-jonas').click();
  await expect(start).toHaveText('Open the conversation');
  await page.getByTestId('pick-tidewater-jonas').click();
  await page.getByTestId('new-filter').fill('yuki@');
  await page.getByTestId('pick-tidewater-yuki').click();
  await expect(start).toHaveText('Message Yuki Tanabe');
  await start.click();
  await expect(page.getByText('Say hello to Yuki Tanabe.')).toBeVisible();
  await page.getByTestId('back').click();

  await page.getByTestId('new-conversation').click();
  await page.getByTestId('pick-tidewater-ines').click();
  await page.getByTestId('pick-tidewater-jonas').click();
  await page.getByTestId('new-group-name').fill('Quay crew');
  await start.dblclick();
  await title.click();
  await page.getByTestId('conversation-rename').click();
  await expect(page.getByTestId('conversation-name')).toHaveValue('Quay crew');
  await page.getByTestId('conversation-name').fill(' ');
  await page.getByTestId('conversation-name-save').click();
  await expect(page.getByTestId('members-sheet')).toContainText('Inês Carvalho, Jonas Okafor · 3');
  expect(channels.filter(({ name }) => name === 'Quay crew')).toEqual([]);
  await page.getByTestId('sheet-close').click();
  await page.getByTestId('back').click();

  // The second invitation fails, and the next press goes on with the same channel.
  await page.getByTestId('new-conversation').click();
  await page.getByTestId('segment-channel').click();
  await page.getByTestId('new-name').fill(' Launch Plans ');
  await page.getByTestId('segment-private').click();
  await page.getByTestId('pick-tidewater-ines').click();
  await page.getByTestId('pick-tidewater-jonas').click();
  served.hub.faults.follow((call) => (call.endsWith('/members/tidewater-jonas') ? { status: 503 } : undefined));
  await page.getByTestId('new-create').click();
  await expect(page.getByRole('alert')).toBeVisible();
  served.hub.faults.clear();
  await page.getByTestId('new-create').click();
  await expect(title).toContainText('Private · Tidewater Instruments');
  expect(channels.filter(({ name }) => name === 'launch-plans')).toHaveLength(1);

  await page.getByTestId('conversation-members').click();
  await page.getByTestId('member-add-key-tidewater-tom').click();
  await expect(page.getByText('launch-plans · 4')).toBeVisible();
  for (const key of ['Cancel', 'Take out']) {
    await page.getByTestId('member-remove-tidewater-ines').click();
    await answer(page, key);
  }
  await expect(page.getByTestId('member-add-tidewater-ines')).toBeVisible();
  for (const key of ['Cancel', 'Leave']) {
    await page.getByTestId('conversation-leave').click();
    await answer(page, key);
  }
  await expect(page.getByText('Left #launch-plans').first()).toBeVisible();
  await expect(page).toHaveURL(/\/chat$/);
  await expect(page.getByLabel('Channel launch-plans')).toBeHidden();
});

test('a search leads into a thread, and a link to a conversation that the phone has not heard of', async ({
  openAs,
  served,
}) => {
  const page = await openAs('p-mara', '/chat?q=nothing-like-it');
  await expect(page.getByText('No message says “nothing-like-it”.')).toBeVisible();
  await page.getByTestId('chat-search-clear').click();
  await expect(page.getByTestId('chief-chat-HARB')).toBeVisible();
  await page.getByTestId('chat-search').fill(' floats ');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: '1 message' })).toBeVisible();
  await page.getByTestId('result-c-general-2-1').click();
  await expect(page.getByTestId('thread-list')).toContainText('It floats, I have tried.');
  await page.keyboard.press('Escape');
  await expect(page.getByTestId('thread')).toBeHidden();

  const { channels } = placeOf(served).company;
  const member_ids = ['tidewater-mara', 'tidewater-leon'];
  channels.push({
    id: 'c-leon',
    kind: 'dm',
    member_ids,
    created_at: new Date().toISOString(),
    readUntil: {},
    sharedSessions: [],
  });
  await send(page, `[Leon](${served.address}/chat/c-leon) or [nobody](${served.address}/chat/c-nobody)`);
  await page.getByRole('link', { name: 'Leon' }).click();
  await expect(page.getByText('Say hello to Leon Brandt-Hohenfels.')).toBeVisible();
  await page.goBack();
  await page.getByRole('link', { name: 'nobody' }).click();
  await page.getByTestId('all-conversations').click();
  await expect(page.getByTestId('channel-c-leon')).toBeVisible();
});

test('nothing is lost or doubled when sends and reactions fail', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/chat/c-group');
  const input = page.getByTestId('chat-composer-input');
  const refusals: (() => Promise<void>)[] = [];
  const holdCalls = (address: string, times: number) =>
    page.route(address, (route) => void refusals.push(() => route.abort()), { times });
  await expect(messageWith(page, 'Bring boots.')).toBeVisible();

  await holdCalls('**/c-group/messages', 1);
  for (const text of ['One', 'Two']) {
    await attach(page, `${text}.csv`);
    await send(page, text);
  }
  await input.fill('Three');
  // The second message waits for the first one and comes back with it. Both are seen meanwhile.
  await expect(messageWith(page, 'One')).toContainText('Sending… · One.csv');
  await expect(messageWith(page, 'Two')).toContainText('Sending…');
  await expect(messageWith(page, 'Two')).toBeInViewport({ ratio: 1 });
  await expect.poll(() => refusals.length).toBe(1);
  await page.getByTestId('conversation-members').click();
  await refusals.pop()?.();
  await page.getByTestId('sheet-close').click();
  await expect(input).toHaveValue('One\nTwo\nThree');

  await page.getByTestId('chat-composer-send').dblclick();
  for (const file of [/^Open One\.csv/, /^Open Two\.csv/]) {
    await expect(messageWith(page, 'Three').getByLabel(file)).toBeVisible();
  }
  expect(placeOf(served).company.messages.filter(({ body }) => body.endsWith('Three'))).toHaveLength(1);

  // An edit that fails after its sheet has been closed is told, and its words are found again.
  const edit = async () => {
    await hold(messageWith(page, 'Three'));
    await page.getByTestId('action-edit').click();
  };
  await edit();
  await page.getByTestId('edit-input').fill('One, two, three');
  await holdCalls('**/messages/*', 2);
  await page.getByTestId('edit-save').click();
  await expect.poll(() => refusals.length).toBe(1);
  await page.getByTestId('sheet-scrim').click({ position: { x: 8, y: 8 } });
  await refusals.pop()?.();
  // A lost change goes once more by itself.
  await expect.poll(() => refusals.length).toBe(1);
  await refusals.pop()?.();
  await expect(page.getByText(/^Not saved: /).first()).toBeVisible();
  await edit();
  await expect(page.getByTestId('edit-input')).toHaveValue('One, two, three');
  await page.getByTestId('edit-save').click();
  await expect(messageWith(page, 'One, two, three')).toContainText('edited');

  await holdCalls('**/reactions', 2);
  const boots = page.getByTestId('reaction-c-group-4-🥾');
  await boots.click();
  await expect(boots).toHaveText('🥾2');
  await page.route('**/c-group/messages?*', () => {});
  await hold(messageWith(page, 'Bring boots.'));
  await page.getByTestId('react-🎉').click();
  await refusals.pop()?.();
  await expect.poll(() => refusals.length).toBe(1);
  await refusals.pop()?.();
  await expect(page.getByTestId('reactions-c-group-4')).toHaveText('🥾1🎉1');
  await expect(page.getByText(/^Not saved: /).first()).toBeVisible();

  // Although the list cannot be read just now, what was sent is shown.
  await send(page, 'Four');
  await expect(messageWith(page, 'Four')).toBeVisible();
});

test('a reaction that is taken back at once stays away, whatever is read meanwhile', async ({ openAs, served }) => {
  const page = await openAs('p-mara', '/chat/c-group');
  const boots = page.getByTestId('reaction-c-group-4-🥾');
  const onHub = () => placeOf(served).company.messages.find(({ id }) => id === 'c-group-4')?.reactions?.[0]?.user_ids;
  const on = await holdCall(page, /\/reactions$/);
  await boots.click();
  await expect(boots).toHaveText('🥾2');
  await boots.click();
  const off = await holdCall(page, /\/reactions$/);
  on.arrive();
  await expect.poll(onHub).toHaveLength(2);
  say(served, 'c-group', 'new-1', 'Read this');
  await expect(messageWith(page, 'Read this')).toBeVisible();
  await expect(boots).toHaveText('🥾1');
  off.arrive();
  await expect.poll(onHub).toHaveLength(1);
  await expect(boots).toHaveText('🥾1');
});

test('in a long conversation the place holds, a message draws its own row and a letter the composer', async ({
  openAs,
  served,
}) => {
  fillConversation(served, 'c-relay', 5000);
  const page = await openAs('p-mara', 'about:blank');
  const redrawn = await watchRedraws(page, /^(message-(old|new)-\d+|chat-composer)$/);
  const cursors = new Set<string>();
  page.on('request', (request) => cursors.add(/before=([^&]*)/.exec(request.url())?.[1] ?? ''));
  await page.goto('/chat/c-relay');
  await expect(page.getByTestId('message-old-4999')).toBeVisible();

  await page.mouse.move(200, 400);
  await expect(async () => {
    await page.mouse.wheel(0, -6000);
    expect(cursors.size).toBeGreaterThanOrEqual(10);
  }).toPass({ intervals: [150] });

  // A letter is noted as a draft half a second later, which draws something once more.
  const redrawnInASecond = () => page.waitForTimeout(1000).then(redrawn);
  const atRest = () => expect.poll(redrawnInASecond).toEqual([]);
  await page.mouse.wheel(0, 1500);
  await atRest();
  const inSight = await page
    .locator(MESSAGES)
    .evaluateAll((rows) => rows.find((row) => Math.abs(row.getBoundingClientRect().top - 400) < 200)?.dataset.testid);
  const read = page.getByTestId(inSight ?? '');
  const before = await topOf(read);
  const heard = page.waitForResponse(/messages\/new-1$/);
  say(served, 'c-relay', 'new-1', 'While you were reading');
  await heard;
  await atRest();
  expect(Math.abs((await topOf(read)) - before)).toBeLessThan(2);
  await served.restart(() => {
    placeOf(served).company.messages.find(({ id }) => `message-${id}` === inSight)!.deleted = true;
  });
  await expect(read).toContainText('This message was deleted.');

  await page.getByTestId('jump-newest').click();
  // The mouse is moved away, as a row that slides under it would be drawn again.
  await page.mouse.move(200, 0);
  await expect(page.getByTestId('message-new-1')).toBeInViewport();
  await atRest();
  say(served, 'c-relay', 'new-2', 'One more');
  await expect(page.getByTestId('message-new-2')).toBeInViewport();
  expect((await redrawn()).filter((part) => part.startsWith('message-'))).toEqual(['message-new-2']);

  await page.getByTestId('chat-composer-input').pressSequentially('a');
  await atRest();
  await page.keyboard.type('b');
  expect(await redrawn()).toEqual(['chat-composer']);
});
