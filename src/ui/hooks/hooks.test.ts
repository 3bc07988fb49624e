import { EventEmitter } from 'node:events';

import { act, renderHook } from '@testing-library/react-native';
import { NavigationContext } from 'expo-router/react-navigation';
import type { PropsWithChildren } from 'react';
import { createElement } from 'react';

import { useFollowedValue } from './use-followed-value';
import { useHeldBack } from './use-held-back';
import { notePull, useWhenFocused } from './use-on-screen';
import { useOnce } from './use-once';
import { useSettled } from './use-settled';
import { useSheets } from './use-sheets';
import { useSteadyOrder } from './use-steady-order';

test('an action runs once until it has settled, and again after a failure', async () => {
  let fail = (_error: Error) => {};
  const action = jest.fn(() => new Promise((_resolve, reject) => (fail = reject)));
  const { result } = renderHook(() => useOnce(action));
  const [press] = result.current;
  act(() => void [press(), press()]);
  expect([action.mock.calls.length, result.current[1]]).toEqual([1, true]);
  await act(async () => fail(new Error('Refused')));
  expect(result.current[1]).toBe(false);
  act(() => void press());
  expect(action).toHaveBeenCalledTimes(2);
});

test('a field follows its value until it is changed, and again once the value has caught up', () => {
  const { result, rerender } = renderHook(useFollowedValue<string>, { initialProps: 'a' });
  const after = (value: string) => (rerender(value), result.current[0]);
  expect(after('b')).toBe('b');
  act(() => result.current[1]('mine'));
  expect(['c', 'mine', 'd'].map(after)).toEqual(['mine', 'mine', 'd']);
});

test('a list waits for many answers as long as they keep coming, and then for a moment more', () => {
  jest.useFakeTimers();
  const { result, rerender } = renderHook((missing: number) => useSettled(missing === 0, true, missing), {
    initialProps: 9,
  });
  const after = (missing: number) => {
    rerender(missing);
    act(() => jest.advanceTimersByTime(1000));
    return result.current;
  };
  expect([8, 7, 6, 6].map(after)).toEqual([false, false, false, true]);
  jest.useRealTimers();
});

test('what comes after the page waits until the page is pulled, and is followed from then on', () => {
  const { result, rerender } = renderHook(
    ({ value, shown }: { value?: string; shown: boolean }) => useHeldBack(value, value !== undefined, shown),
    { initialProps: { shown: false } as { value?: string; shown: boolean } },
  );
  const after = (value: string | undefined, shown = true) => (rerender({ value, shown }), result.current);
  expect([after('early', false), after('early'), after('live')]).toEqual(['early', 'early', 'live']);
  // Another account's page.
  expect([after(undefined, false), after(undefined), after('late')]).toEqual([undefined, undefined, undefined]);
  act(notePull);
  expect([result.current, after('live')]).toEqual(['late', 'live']);
});

test('rows keep their places once they are seen, and stand in order again when the page is pulled', () => {
  jest.useFakeTimers();
  const grouped = (groups: string[]) => groups.map((ids) => ({ data: [...ids].map((id) => ({ id })) }));
  const { result, rerender } = renderHook(
    ({ groups, seen }: { groups: string[]; seen: boolean }) => useSteadyOrder(grouped(groups), seen),
    { initialProps: { groups: [], seen: false } as { groups: string[]; seen: boolean } },
  );
  const after = (groups: string[], seen = true) => {
    rerender({ groups, seen });
    return result.current.map(({ data }) => data.map(({ id }) => id).join('')).join(' ');
  };
  // A hub may name one row twice.
  expect(() => after(['ab', 'ca'], false)).not.toThrow();
  expect([after(['abc', 'xyz'], false), after(['bac', 'xyz'], false)]).toEqual(['abc xyz', 'bac xyz']);
  expect(after(['cab', 'zyx'])).toBe('bac xyz');
  // What changes groups goes to the end that is nearer, and what is new stands where it belongs.
  expect([after(['zca', 'byx']), after(['cnab', 'zyx'])]).toEqual(['acz bxy', 'acnb zxy']);
  // What is away for a while comes back to its place.
  expect([after(['ba', 'zx']), after(['ncba', 'zyx'])]).toEqual(['ab zx', 'acnb zxy']);
  act(notePull);
  expect(after(['cnab', 'zyx'])).toBe('cnab zyx');
  act(() => jest.runAllTimers());
  expect(after(['bacn', 'zyx'])).toBe('cnab zyx');
  jest.useRealTimers();
});

test('a step that acts on the screen on top waits until its own screen is that again', () => {
  const screen = new EventEmitter();
  const navigation = {
    isFocused: () => false,
    addListener: (event: string, listener: () => void) => {
      screen.on(event, listener);
      return () => screen.off(event, listener);
    },
  };
  const step = jest.fn();
  const wrapper = ({ children }: PropsWithChildren) =>
    createElement(NavigationContext, { value: navigation as never }, children);
  const { result } = renderHook(useWhenFocused, { wrapper });
  result.current(step);
  expect(step).not.toHaveBeenCalled();
  screen.emit('focus');
  screen.emit('focus');
  expect(step).toHaveBeenCalledTimes(1);
});

test('a sheet closes only itself, and the one that a link names opens once', () => {
  const { result, rerender } = renderHook(useSheets<'merge' | 'review'>, {
    initialProps: undefined as 'merge' | undefined,
  });
  const sheet = (name: 'merge' | 'review') => result.current[0](name);
  rerender('merge');
  expect(sheet('merge').open).toBe(true);
  act(() => sheet('review').onClose());
  expect(sheet('merge').open).toBe(true);
  act(() => sheet('merge').onClose());
  rerender('merge');
  expect(sheet('merge').open).toBe(false);
});
