import type { Href } from 'expo-router';
import { router } from 'expo-router';
import { act, renderRouter, screen } from 'expo-router/testing-library';
import { ADDRESSES } from 'local-hub/sample/addresses';
import { layOut } from 'local-hub/testing/phone-drawing';
import { luckAt } from 'local-hub/testing/storms';
import { hub, live, signIn } from 'local-hub/testing/whole-app';
import type { ReactTestRendererJSON } from 'react-test-renderer';

import * as queryClient from '@/core/hub/query-client';
import { notePull } from '@/ui/hooks/use-on-screen';

const made = jest.spyOn(queryClient, 'createQueryClient');

const DENIAL = /^(No|None|Nothing|Not|All clear) /;

type Drawn = ReactTestRendererJSON | string;

const drawnIn = (drawn: Drawn, type: string): ReactTestRendererJSON[] =>
  typeof drawn === 'string'
    ? []
    : [...(drawn.type === type ? [drawn] : []), ...(drawn.children ?? []).flatMap((child) => drawnIn(child, type))];

const textIn = (drawn: Drawn): string =>
  typeof drawn === 'string' ? drawn : (drawn.children ?? []).map(textIn).join('');

/** What the front screen says. Ages and counts go on meanwhile. */
function words() {
  const front = [screen.toJSON() ?? []]
    .flat()
    .flatMap((drawn) => drawnIn(drawn, 'RNSScreen'))
    .at(-1);
  return front
    ? drawnIn(front, 'Text').map((text) => textIn(text).replace(/under a minute|\d+(\.\d+)?( minutes?)?/g, '#'))
    : [];
}

/** These mark what nobody has read yet, and go with the first look. */
const FIRST_LOOK = /^(New|# new messages?)$/;

const without = (texts: string[], others: string[]) => [...new Set(texts)].filter((text) => !others.includes(text));

async function pass(ms: number) {
  await act(() => jest.advanceTimersByTimeAsync(ms));
  layOut(screen.root);
}

/** In which order the answers come. With both orders, each answer is once later than any other. */
const ORDERS = [(luck: number) => luck, (luck: number) => 1 - luck];

test('no screen denies what is still to come, or ends as another when its answers come in another order', async () => {
  await signIn();
  renderRouter('src/app');
  await live();
  // The first tab is a heavy screen, and rests as long as another one covers it.
  act(() => router.push('/nowhere' as Href));
  const client = made.mock.results[0]!.value as ReturnType<typeof queryClient.createQueryClient>;
  const show = (address: string) => act(() => router.push(address as Href));
  const leave = () => act(() => router.dismissTo('/nowhere' as Href));
  const found: string[] = [];
  for (const address of Object.values(ADDRESSES).flat()) {
    show(address);
    await live();
    const whole = words().filter((text) => !FIRST_LOOK.test(text));
    leave();
    for (const order of ORDERS) {
      hub.faults.follow((call) => ({ delay: 1000 * order(luckAt(call.split('?')[0]!)()) }));
      act(() => queryClient.startAfresh(client));
      show(address);
      const denied: string[] = [];
      let now: string[] = [];
      for (let step = 0; step < 60 && (step < 3 || without(whole, now).length > 0); step++) {
        await pass(350);
        // What would push a list down waits until the page is pulled.
        act(notePull);
        now = words();
        denied.push(...now.filter((text) => DENIAL.test(text)));
      }
      found.push(...without(whole, now).map((text) => `${address} lacks "${text}"`));
      found.push(...without(denied, now).map((text) => `${address} said "${text}"`));
      leave();
      hub.faults.clear();
    }
  }
  expect(found).toEqual([]);
});
