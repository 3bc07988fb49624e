// The app changes the text of a box, or puts the keyboard away, while somebody types on.
import type { TextFields } from './natives/text-fields';
import { tellTouch, touchedAt } from './natives/touch';
import type { Phone } from './phone';
import { expect, test } from './test';
import type { View } from './tree/view';

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Does something in a box just before the app's next change reaches it, or just after. */
function meanwhile({ app }: Phone, act: (fields: TextFields, box: View) => void, after = false) {
  const fields = app.fields as unknown as Record<'setFromApp', (view: View, text: string, answersTo: number) => void>;
  const { setFromApp } = fields;
  fields.setFromApp = function (view, text, answersTo) {
    if (text !== app.fields.textIn(view)) {
      fields.setFromApp = setFromApp;
      if (after) queueMicrotask(() => act(app.fields, view));
      else act(app.fields, view);
    }
    setFromApp.call(this, view, text, answersTo);
  };
}

function replaceAll(box: TextFields, view: View, text: string) {
  box.select(view, 0, box.textIn(view).length);
  if (text) box.write(view, text);
  else box.erase(view);
}

test('a chat message that could not be sent comes back in front of the next one', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/chat/c-harbour');
  phone.hub.hub.faults.on('POST', { delay: 1500, status: 422 });
  await phone.type('chat-composer-input', 'First');
  const sending = phone.press('chat-composer-send');
  await pause(400);
  const { fields } = phone.app;
  for (const letter of 'secon') fields.write(fields.focused!, letter);
  await pause(400);
  meanwhile(phone, (box, view) => box.write(view, 'd'));
  await sending;
  await phone.rest();
  expect(await phone.written('chat-composer-input')).toBe('First\nsecond|');
});

const chosen = 'Hello @Jonas Okafor ';

for (const [what, act, expected] of [
  ['types on', (box, view) => box.write(view, 'x'), `${chosen}x|how are you?`],
  ['deletes the text', (box, view) => replaceAll(box, view, ''), '|'],
  ['pastes another text', (box, view) => replaceAll(box, view, 'Hello, how is it?'), 'Hello, how is it?|'],
] as const satisfies [string, (fields: TextFields, box: View) => void, string][]) {
  test(`a name is chosen while somebody ${what}`, async ({ phone }) => {
    await phone.signIn('p-mara');
    await phone.open('/chat/c-harbour');
    await phone.type('chat-composer-input', 'Hello how are you?');
    await phone.select('chat-composer-input', 'Hello '.length);
    await phone.type('chat-composer-input', '@jo');
    meanwhile(phone, act);
    await phone.press('mention-tidewater-jonas');
    expect(await phone.written('chat-composer-input')).toBe(expected);
  });
}

test('the keyboard closes after a message, but not for somebody who goes on', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/session/t-tidewater-18');
  phone.hub.hub.faults.follow((call) => (/^POST .*messages/.test(call) ? { delay: 700 } : undefined));
  const heights = [];
  for (const goOn of [async () => {}, () => phone.press('composer-input'), () => phone.type('composer-input', ' ')]) {
    await phone.type('composer-input', 'Hello');
    const sending = phone.press('composer-send');
    await pause(200);
    await goOn();
    await sending;
    heights.push(phone.app.keyboard.height > 0);
  }
  expect(heights).toEqual([false, true, true]);
});

for (const [what, address, box, status, expected] of [
  ['has arrived', '/session/t-tidewater-18', 'composer', undefined, 'along|'],
  ['comes back', '/chat/c-harbour', 'chat-composer', 422, 'Go\n along|'],
] as const) {
  test(`a half-written word stands once when the message before it ${what}`, async ({ phone }) => {
    await phone.signIn('p-mara');
    await phone.open(address);
    phone.hub.hub.faults.follow((call) => (/^POST .*messages/.test(call) ? { delay: 700, status } : undefined));
    await phone.type(`${box}-input`, 'Go');
    const sending = phone.press(`${box}-send`);
    await pause(300);
    const { fields } = phone.app;
    for (const letter of ' al') fields.compose(fields.focused!, letter);
    meanwhile(phone, (input, view) => [...'on'].forEach((letter) => input.compose(view, letter)), true);
    await sending;
    await phone.type(`${box}-input`, 'g');
    expect(await phone.written(`${box}-input`)).toBe(expected);
  });
}

/** A finger on a key. What follows at once reaches the app together with it, as when it was busy. */
async function fingerAt({ app, display, place }: Phone, name: string) {
  const { x, y, width, height } = await place(name);
  const at = { x: x + width / 2, y: y + height / 2 };
  const touched = touchedAt(app.windows.front(), at.x, at.y, display.density)!;
  return () => (['Start', 'End'] as const).forEach((type) => tellTouch(app.events, type, touched, at));
}

test('the letter after Send stays in the box of a busy app, without the message', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/chat/c-harbour');
  await phone.type('chat-composer-input', 'Hello');
  const send = await fingerAt(phone, 'chat-composer-send');
  const { fields } = phone.app;
  send();
  fields.compose(fields.focused!, 'A');
  await phone.rest();
  await phone.type('chat-composer-input', 'nd');
  expect(await phone.written('chat-composer-input')).toBe('And|');
  await phone.see('Hello');
});

test('a busy app sends the second message without the first', async ({ phone }) => {
  await phone.signIn('p-mara');
  await phone.open('/chat/c-harbour');
  await phone.type('chat-composer-input', 'Look at Cork');
  const send = await fingerAt(phone, 'chat-composer-send');
  const { fields } = phone.app;
  send();
  for (const letter of ' ok') fields.compose(fields.focused!, letter);
  send();
  await phone.rest();
  const sent = phone.hub.hub.companies[0]!.messages.slice(-2);
  expect(sent.map(({ body }) => body)).toEqual(['Look at Cork', 'ok']);
});

for (const way of ['Enter', 'Create']) {
  test(`the letter before ${way} is sent by a busy app`, async ({ phone }) => {
    await phone.signIn('p-mara');
    await phone.open('/issue/new?project=harbour');
    await phone.type('new-issue-title', 'Fix the alarm of Cor');
    const create = await fingerAt(phone, 'create-issue');
    const { fields } = phone.app;
    fields.compose(fields.focused!, 'k');
    if (way === 'Enter') fields.submit(fields.focused!);
    else create();
    await phone.see('Fix the alarm of Cork');
  });
}
