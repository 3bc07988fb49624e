import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';
import { createStore } from 'zustand';

import { useListening } from './use-on-screen';

const store = createStore(() => false);
const report = (reduced: boolean) => store.setState(reduced, true);

let watching = false;

function subscribe(listener: () => void) {
  if (!watching) {
    watching = true;
    AccessibilityInfo.isReduceMotionEnabled().then(report, () => {});
    AccessibilityInfo.addEventListener('reduceMotionChanged', report);
  }
  return store.subscribe(listener);
}

/** Whether the phone asks for less motion. */
export const useReduceMotion = () => useSyncExternalStore(subscribe, store.getState);

/** Whether an endless animation may run. On a covered screen it would cost as much as on one in sight. */
export function useEndlessMotion(): boolean {
  const listening = useListening();
  return !useReduceMotion() && listening;
}
