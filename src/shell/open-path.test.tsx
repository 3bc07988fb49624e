import { router } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { Stack } from 'expo-router/stack';
import { act, renderRouter } from 'expo-router/testing-library';

import { openScreens, PushWatch } from '@/ui/components/push-once';

import { go } from './go';
import { openPath } from './open-path';

const Nothing = () => null;
const PLACES = ['index', 'notifications', 'session/[id]', 'new-session', 'issue/new', 'issue/assist', 'pull/[id]'];
const open = () =>
  renderRouter({ _layout: () => <Stack />, ...Object.fromEntries(PLACES.map((place) => [place, Nothing])) });

test('a route that is opened from outside comes once, and Back leads to the form that was open', () => {
  const { getPathnameWithParams: path } = open();
  act(() => router.push('/issue/new'));
  act(() => openPath('/session/t-1'));
  act(() => openPath('/session/t-1'));
  act(() => openPath('/session/t-2'));
  expect(path()).toBe('/session/t-2');
  act(() => router.back());
  expect(path()).toBe('/session/t-1');
  act(() => router.back());
  expect(path()).toBe('/issue/new');
});

test('a tab is gone back to, and comes above a form only', () => {
  const { getPathname: path } = renderRouter({
    _layout: () => (
      <>
        <PushWatch />
        <Stack />
      </>
    ),
    '(tabs)/_layout': () => <Tabs />,
    '(tabs)/index': Nothing,
    '(tabs)/calendar': Nothing,
    'session/[id]': Nothing,
    'issue/new': Nothing,
  });
  for (const opened of ['/session/t-1', '/calendar', '/session/t-2', '/calendar']) act(() => openPath(opened));
  expect([path(), ...openScreens()]).toEqual(['/calendar', '(tabs)']);
  act(() => router.push('/issue/new'));
  for (const opened of ['/calendar', '/session/t-1', '/calendar']) act(() => openPath(opened));
  expect([path(), ...openScreens()]).toEqual(['/calendar', '(tabs)', 'issue/new', '(tabs)']);
});

test('what is not given is no parameter', () => {
  const { getPathnameWithParams: path } = open();
  act(() => go.newIssue('p'));
  expect(path()).toBe('/issue/new?project=p');
  act(() => go.newIssueWithAI());
  expect(path()).toBe('/issue/assist');
  act(() => go.pull('7'));
  expect(path()).toBe('/pull/7');
  act(() => router.back());
  expect(path()).toBe('/issue/assist');
});
