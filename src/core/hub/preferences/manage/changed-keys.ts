// The keyboard shortcuts that the person has changed, for clients with a keyboard.
import { createStore } from 'zustand';

/** The keys of each action. */
export type Bindings = Record<string, string[]>;

const store = createStore(() => ({ bindings: {} as Bindings, version: 0 }));

export const changedBindings = () => store.getState().bindings;
export const bindingsVersion = () => store.getState().version;
export const subscribeBindings = (listener: () => void) => store.subscribe(listener);

/** Undefined for an action that keeps its own keys. */
export const changedKeys = (action: string): string[] | undefined =>
  Object.hasOwn(changedBindings(), action) ? changedBindings()[action] : undefined;

export const setChangedBindings = (bindings?: Bindings) =>
  store.setState(({ version }) => ({ bindings: { ...bindings }, version: version + 1 }));
