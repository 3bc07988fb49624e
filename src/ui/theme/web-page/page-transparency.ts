// Whether the platform's web page is made of glass. A phone has no such page: there all of this does nothing.
import { createStore, useStore } from 'zustand';

import type { TransparencyChoice } from '@/ui/theme/transparency';
import { choiceOf, resolveTransparency } from '@/ui/theme/transparency';

export const TRANSPARENCY_STORAGE_KEY = 'orvane.transparency';
export const REDUCE_TRANSPARENCY_QUERY = '(prefers-reduced-transparency: reduce)';

export const TRANSPARENCY_LABELS: Record<TransparencyChoice, string> = {
  system: 'Same as this device',
  solid: 'On: solid surfaces',
  glass: 'Off: glass',
};

const store = createStore<{ choice: TransparencyChoice }>(() => ({ choice: 'system' }));

export const transparencyChoiceNow = () => store.getState().choice;
export const useTransparencyChoice = () => useStore(store, ({ choice }) => choice);

const reduceQuery = () => globalThis.matchMedia?.(REDUCE_TRANSPARENCY_QUERY);
const state = () => resolveTransparency(transparencyChoiceNow(), reduceQuery()?.matches ?? false);

export const transparencyReducedNow = () => state() === 'reduced';

export function startTransparency() {
  let kept: string | null = null;
  try {
    kept = localStorage.getItem(TRANSPARENCY_STORAGE_KEY);
  } catch {
    // A page without storage follows the device.
  }
  store.setState({ choice: choiceOf(kept) });
  reduceQuery()?.addEventListener('change', mark);
}

export function setTransparencyChoice(value: string) {
  const choice = choiceOf(value);
  try {
    if (choice === 'system') localStorage.removeItem(TRANSPARENCY_STORAGE_KEY);
    else localStorage.setItem(TRANSPARENCY_STORAGE_KEY, choice);
  } catch {
    // The choice holds until the page is left.
  }
  store.setState({ choice });
}

// Subscribed before anyone else: when others hear of a change, the page already shows it.
store.subscribe(mark);

function mark() {
  const root = globalThis.document?.documentElement;
  if (!root) return;
  root.dataset.transparency = state();
  root.dataset.transparencyChoice = transparencyChoiceNow();
}
