import { QueryObserver } from '@tanstack/react-query';

import { createQueryClient, ScreenClient } from '@/core/hub/query-client';
import { leavePlace } from '@/core/hub/shown-place';

const app = createQueryClient();
let front = 'chat';
const screens = {
  chat: new ScreenClient(app, () => front === 'chat'),
  mail: new ScreenClient(app, () => front === 'mail'),
};

let asked: string[] = [];
let answers: (() => void)[] = [];
const read = (name: string) => ({
  queryKey: [name],
  queryFn: () => {
    asked.push(name);
    return new Promise<string>((resolve) => answers.push(() => resolve(name)));
  },
  retry: false,
  meta: { first: name === 'order' },
});
const watch = (client: ScreenClient, ...names: string[]) =>
  names.forEach((name) => new QueryObserver(client, read(name)).subscribe(() => {}));
/** The hub answers all that it has been asked for, and says what it is asked for next. */
async function next() {
  asked = [];
  answers.splice(0).forEach((answer) => answer());
  await new Promise(setImmediate);
  return asked;
}

beforeEach(() => (front = 'chat'));
afterEach(async () => {
  while ((await next()).length > 0);
  app.clear();
});

test('what the screen in front waits for is read first, also when another one has asked for it', async () => {
  watch(screens.chat, '1', '2', '3', '4', '5', '6', 'members');
  expect(asked).toEqual(['1', '2', '3', '4']);
  front = 'mail';
  watch(screens.mail, 'letters', 'members');
  // What nobody looks at leaves a place free.
  expect(await next()).toEqual(['members', 'letters', '5']);
  expect(await next()).toEqual(['6']);
});

test('among them goes first what the others stand below', async () => {
  watch(screens.chat, '1', '2', '3', '4', '5', '6', 'order');
  expect(await next()).toEqual(['order', '5', '6']);
});

test('reads for an account that was left give up their turn', async () => {
  watch(screens.chat, '1', '2', '3', '4', '5', '6');
  leavePlace();
  watch(screens.chat, 'new');
  expect(await next()).toEqual(['new']);
});
