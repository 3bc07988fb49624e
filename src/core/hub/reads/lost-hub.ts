// Whether the phone hears nothing from the hub any more. What the screens show may be old then.
import { createStore, useStore } from 'zustand';

const lost = createStore(() => false);

/** There is no live socket. */
export const setHubLost = (value: boolean) => lost.setState(value, true);

export const isHubLost = lost.getState;

export const onHubLost = lost.subscribe;

export const useHubLost = () => useStore(lost);

const silent = createStore(() => false);

onHubLost(() => silent.setState(false, true));

/** There is no live socket, and reads fail as well. */
export const setHubSilent = (value: boolean) => silent.setState(value && isHubLost(), true);

export const isHubSilent = silent.getState;

export const useHubSilent = () => useStore(silent);

const answers = createStore(() => 0);

/** Call it when the hub has answered a change of which the live socket still has to tell. */
export const expectNews = () => answers.setState((count) => count + 1, true);

export const onNewsExpected = answers.subscribe;
