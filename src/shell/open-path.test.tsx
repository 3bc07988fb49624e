import { router } from 'expo-router';
import { Stack } from 'expo-router/stack';
import { act, renderRouter } from 'expo-router/testing-library';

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
