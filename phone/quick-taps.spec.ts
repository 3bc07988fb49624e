// A tap reaches what the person saw, or nothing. One that is meant reaches it, however soon it comes.
import { tellTouch, touchedAt } from './natives/touch';
import type { Phone } from './phone';
import { keyAround, nameOf } from './sight';
import { expect, test } from './test';

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

async function middleOf(phone: Phone, name: string) {
  const { x, y, width, height } = await phone.place(name);
  return { x: x + width / 2, y: y + height / 2 };
}

/** Puts a finger down, whatever lies there, and gives the key or the field that it meets. */
async function tap({ app, display }: Phone, at: { x: number; y: number }) {
  const touched = touchedAt(app.windows.front(), at.x, at.y, display.density)!;
  const met = touched.view.is('AndroidTextInput') ? touched.view : keyAround(touched.view);
  const name = met && nameOf(met);
  tellTouch(app.events, 'Start', touched, at);
  await pause(40);
  tellTouch(app.events, 'End', touched, at);
  return name;
}

async function open(phone: Phone, address: string, key?: string) {
  await phone.signIn('p-mara');
  await phone.open(address);
  if (key) await phone.press(key);
  // Nothing is held any more.
  await pause(400);
}

for (const { what, address, key, taps, comes } of [
  {
    what: 'what scrolls to the next question',
    address: '/session/t-tidewater-1',
    taps: ['ask-option-0-1', 'ask-option-0-1'],
  },
  {
    what: 'people who make room for the name of their group',
    address: '/chat/new',
    taps: ['pick-tidewater-ines', 'pick-tidewater-jonas', 'pick-tidewater-priya'],
    comes: 'new-group-name',
  },
  {
    what: 'people who move up after one of them',
    address: '/chat/c-board?members=1',
    taps: ['member-add-key-tidewater-tom', 'member-add-key-tidewater-priya'],
    comes: 'member-tidewater-tom',
  },
  {
    what: 'a list that the keyboard lifts',
    address: '/issue/harbour/issue-harb-15',
    key: 'field-assignee',
    taps: ['picker-search', 'picker-search'],
  },
  {
    what: 'a question that the keyboard lifts',
    address: '/session/t-tidewater-1',
    taps: ['ask-other-0', 'ask-option-0-1'],
  },
]) {
  test(`a quick tap meets nothing else in ${what}`, async ({ phone }) => {
    await open(phone, address, key);
    const places = await Promise.all(taps.map((name) => middleOf(phone, name)));
    const last = places.pop()!;
    for (const [at, place] of places.entries()) {
      expect(await tap(phone, place)).toBe(taps[at]);
      await pause(210);
    }
    if (comes) await phone.see(comes);
    const met = await tap(phone, last);
    expect([undefined, taps.at(-1)]).toContain(met);
  });
}

for (const [what, address, key, names] of [
  ['labels', '/issue/harbour/issue-harb-15', 'field-labels', /^pick-label-/],
  ['stars', '/mail', undefined, /^mail-star-/],
  ['days', '/calendar', undefined, /^calendar-forward$/],
] as const) {
  test(`four taps a second reach their ${what}`, async ({ phone }) => {
    await open(phone, address, key);
    const all = [...phone.app.surface.all()].map(({ props }) => String(props.testID));
    const keys = [...new Set(all.filter((id) => names.test(id) && phone.shows(id)))];
    for (let at = 0; at < 6; at++) {
      const name = keys[at % Math.min(keys.length, 4)]!;
      expect(await tap(phone, await middleOf(phone, name))).toBe(name);
      await pause(200);
    }
  });
}

for (const [move, address, key, box, send] of [
  ['comes', '/chat/c-harbour', undefined, 'chat-composer-input', 'chat-composer-send'],
  ['goes', '/chat/c-harbour', undefined, 'chat-composer-input', 'chat-composer-send'],
  ['grows', '/pull/pull-harbour-web-231?kind=github', 'pull-review', 'review-text', 'review-approve'],
] as const) {
  test(`a key can be pressed just as the keyboard ${move}`, async ({ phone }) => {
    await open(phone, address, key);
    await phone.type(box, 'Looks good');
    await pause(600);
    if (move === 'comes') {
      await phone.back();
      await tap(phone, await middleOf(phone, box));
    } else if (move === 'goes') phone.app.keyboard.hide();
    else phone.app.keyboard.resize(350);
    await pause(60);
    expect(await tap(phone, await middleOf(phone, send))).toBe(send);
  });
}
