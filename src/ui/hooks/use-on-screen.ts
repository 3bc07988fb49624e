import { NavigationContext } from 'expo-router/react-navigation';
import { startTransition, useContext, useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { createStore } from 'zustand';

import { appInFront, subscribeAppInFront } from '@/platform/app-in-front';

// These hooks call `useContext`, not `use`. The React Compiler ignores a hook that calls nothing but `use`, and the
// functions that it gives would then be new at every drawing.

/** No other screen covers this one. Outside any screen it is always true. */
export function useFocused(): boolean {
  const navigation = useContext(NavigationContext);
  function subscribe(changed: () => void) {
    const stops = [navigation?.addListener('focus', changed), navigation?.addListener('blur', changed)];
    return () => stops.forEach((stop) => stop?.());
  }
  return useSyncExternalStore(subscribe, () => navigation?.isFocused() ?? true);
}

const LEFT_FOR_MS = 500;

/**
 * For `subscribed` on a screen that people often leave. It is like `useFocused`, but stays true for a moment longer, so
 * that the screen does not re-render while the next one opens.
 */
export function useListening(): boolean {
  const navigation = useContext(NavigationContext);
  const [listening, setListening] = useState(() => navigation?.isFocused() ?? true);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    function follow(focused: boolean) {
      clearTimeout(timer);
      // The screen shows first, as it is in the cache.
      if (focused) startTransition(() => setListening(true));
      else timer = setTimeout(() => setListening(false), LEFT_FOR_MS);
    }
    const stops = [
      navigation?.addListener('focus', () => follow(true)),
      navigation?.addListener('blur', () => follow(false)),
    ];
    return () => {
      clearTimeout(timer);
      stops.forEach((stop) => stop?.());
    };
  }, [navigation]);
  return listening;
}

const pulls = createStore(() => 0);

/** Call it when a page was pulled down and the hub has answered. */
export const notePull = () => pulls.setState((count) => count + 1, true);

/** Calls `look` when the screen is opened or pulled: only then may what somebody has seen there change places. */
export function useLook(look: () => unknown) {
  const navigation = useContext(NavigationContext);
  const lookAnew = useEffectEvent(look);
  useEffect(() => {
    const stops = [
      navigation?.addListener('focus', () => lookAnew()),
      subscribeAppInFront((inFront) => inFront && lookAnew()),
      pulls.subscribe(() => lookAnew()),
    ];
    return () => stops.forEach((stop) => stop?.());
  }, [navigation]);
}

/**
 * For a step after an answer that opens or closes a screen. If the person has left meanwhile, it would act on whatever
 * screen is in front.
 */
export function useStillFocused(): () => boolean {
  const navigation = useContext(NavigationContext);
  return () => navigation?.isFocused() ?? true;
}

/**
 * For a step after an answer that acts on the screen in front, such as going back. While another screen covers this
 * one, the step waits until the person is back. When this screen has closed, the step is never taken.
 */
export function useWhenFocused() {
  const navigation = useContext(NavigationContext);
  return (step: () => void) => {
    if (!navigation || navigation.isFocused()) return step();
    const stop = navigation.addListener('focus', () => {
      stop();
      step();
    });
  };
}

export const useAppInFront = () => useSyncExternalStore(subscribeAppInFront, appInFront);

/** The person can see this screen. */
export function useOnScreen(): boolean {
  const focused = useFocused();
  return useAppInFront() && focused;
}
