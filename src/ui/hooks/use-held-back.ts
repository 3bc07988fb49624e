import { NavigationContext } from 'expo-router/react-navigation';
import { useContext, useEffect, useReducer, useState } from 'react';
import { createStore } from 'zustand';

import { subscribeAppInFront } from '@/platform/app-in-front';

const pulls = createStore(() => 0);

/** Call it when a page was pulled down and the hub has answered. */
export const notePull = () => pulls.setState((count) => count + 1, true);

/**
 * Holds back an answer that would push a list down, or change its order, while somebody looks at it. If the value is
 * not `known` yet when the page is `shown`, it stays as it was then, until the page is next opened or pulled. Any other
 * value is passed on as it is.
 */
export function useHeldBack<Value>(value: Value, isKnown?: boolean, shown = true): Value {
  const known = isKnown ?? value !== undefined;
  const navigation = useContext(NavigationContext);
  const [looks, lookAgain] = useReducer((count: number) => count + 1, 0);
  const look = shown && looks;
  const [held, hold] = useState({ look, value, known });
  if (held.look !== look) hold({ look, value, known });

  const waits = shown && !held.known;
  useEffect(() => {
    if (!waits) return undefined;
    const stops = [
      navigation?.addListener('focus', lookAgain),
      subscribeAppInFront((inFront) => inFront && lookAgain()),
      pulls.subscribe(lookAgain),
    ];
    return () => stops.forEach((stop) => stop?.());
  }, [waits, navigation]);
  return waits ? held.value : value;
}
