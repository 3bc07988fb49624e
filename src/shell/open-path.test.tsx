import type { Href } from 'expo-router';
import { router } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { Stack } from 'expo-router/stack';
import { act, renderRouter } from 'expo-router/testing-library';
import { useEffect } from 'react';

import { openScreens, PushWatch } from '@/ui/components/keys/push-once';

import { go } from './go';
import { openPath } from './open-path';

const Nothing = () => null;
const mounted = jest.fn();
function Session() {
  useEffect(mounted, []);
  return null;
}
const PLACES = ['issue/new', 'issue/assist', 'pull/[id]', '(tabs)/index', '(tabs)/calendar'];
const open = () =>
  renderRouter({
    _layout: () => (
      <>
        <PushWatch />
        <Stack />
      </>
    ),
    '(tabs)/_layout': () => <Tabs />,
    'session/[id]': Session,
    ...Object.fromEntries(PLACES.map((place) => [place, Nothing])),
  });

test.each([
  ['a tab opens from a tab', [], ['/calendar'], '/calendar', ['(tabs)']],
  [
    'one after another, they take one Back',
    [],
    ['/session/1', '/session/2', '/pull/3'],
    '/pull/3',
    ['(tabs)', 'pull/[id]'],
  ],
  [
    'they come above what the person has opened',
    ['/session/1', '/issue/new'],
    ['/pull/2', '/pull/3'],
    '/pull/3',
    ['(tabs)', 'session/[id]', 'issue/new', 'pull/[id]'],
  ],
  ['so does a tab', ['/session/1'], ['/pull/2', '/calendar'], '/calendar', ['(tabs)', 'session/[id]', '(tabs)']],
])('%s', (_what, before, opened, path, screens) => {
  const { getPathname } = open();
  for (const place of before) act(() => router.push(place as Href));
  for (const place of opened) act(() => openPath(place));
  expect([getPathname(), ...openScreens()]).toEqual([path, ...screens]);
});

test('what was opened by hand stays, also when it had come in this way before', () => {
  open();
  act(() => openPath('/session/1'));
  act(() => router.back());
  act(() => router.push('/session/1'));
  act(() => openPath('/pull/2'));
  expect(openScreens()).toEqual(['(tabs)', 'session/[id]', 'pull/[id]']);
});

test('what is in front already is not opened anew', () => {
  open();
  mounted.mockClear();
  for (let time = 0; time < 2; time++) act(() => openPath('/session/1'));
  expect(mounted).toHaveBeenCalledTimes(1);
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
