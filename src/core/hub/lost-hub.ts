// Whether the phone hears nothing from the hub any more. What the screens show may be old then.
import { createStore, useStore } from 'zustand';

const lost = createStore(() => false);

export const setHubLost = (value: boolean) => lost.setState(value, true);

export const isHubLost = lost.getState;

export const onHubLost = lost.subscribe;

export const useHubLost = () => useStore(lost);
