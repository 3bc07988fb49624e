import { NavigationContext } from 'expo-router/react-navigation';
import { useContext, useEffect, useState, useSyncExternalStore } from 'react';

import { appInFront, subscribeAppInFront } from '@/platform/app-in-front';

// `useContext` and not `use`: the React Compiler passes over a hook that calls nothing else than `use`, and the functions
// that these give would be new at every drawing.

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
 * For `subscribed` on a screen that people often leave: as `useFocused`, but true for a moment longer, so that the screen
 * is not drawn again while the next one comes.
 */
export function useListening(): boolean {
  const navigation = useContext(NavigationContext);
  const [listening, setListening] = useState(() => navigation?.isFocused() ?? true);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    function follow(focused: boolean) {
      clearTimeout(timer);
      if (focused) setListening(true);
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

/** For after an answer: a screen that was left meanwhile must not navigate, which would act on the one now on top. */
export function useStillFocused(): () => boolean {
  const navigation = useContext(NavigationContext);
  return () => navigation?.isFocused() ?? true;
}

/**
 * For a step that follows an answer and acts on the screen on top, such as going back. While another screen covers this
 * one it waits until the person is back; when this one has gone it never comes.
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
