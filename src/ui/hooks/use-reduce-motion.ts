import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';
import { createStore } from 'zustand';

const store = createStore(() => ({ reduced: false }));
const report = (reduced: boolean) => reduced !== store.getState().reduced && store.setState({ reduced });

let watching = false;

function subscribe(listener: () => void) {
  if (!watching) {
    watching = true;
    AccessibilityInfo.isReduceMotionEnabled().then(report, () => {});
    AccessibilityInfo.addEventListener('reduceMotionChanged', report);
  }
  return store.subscribe(listener);
}

/** Whether the phone asks for less motion: for endless animations, which have no end to go to. */
export const useReduceMotion = () => useSyncExternalStore(subscribe, () => store.getState().reduced);
