// Whether things shine through what lies over them. A phone draws every surface opaque, so there this only decides how
// much of a screen can be seen behind a sheet.
import { AccessibilityInfo } from 'react-native';
import { createStore } from 'zustand';

import { quietly } from '@/lib/quietly';
import { deleteSecret, readSecret, writeSecret } from '@/platform/secure-store';

import { isOneOf } from './theme-checks';

export const TRANSPARENCY_CHOICES = ['system', 'solid', 'glass'] as const;
export type TransparencyChoice = (typeof TRANSPARENCY_CHOICES)[number];

interface Transparency {
  choice: TransparencyChoice;
  /** The phone's own setting. Android has none, which counts as off. */
  reducedBySystem: boolean;
}

const CHOICE_KEY = 'orvane.transparency';

export const store = createStore<Transparency>(() => ({ choice: 'system', reducedBySystem: false }));

export const isTransparencyChoice = (value: unknown) => isOneOf(TRANSPARENCY_CHOICES, value);

export const resolveTransparency = (choice: TransparencyChoice, reducedBySystem: boolean) =>
  choice === 'solid' || (choice === 'system' && reducedBySystem) ? 'reduced' : 'full';

/** Anything that is not a choice counts as "system". */
export const choiceOf = (value: unknown) => (isTransparencyChoice(value) ? value : 'system');

export const isReduced = ({ choice, reducedBySystem }: Transparency) =>
  resolveTransparency(choice, reducedBySystem) === 'reduced';

export const reduceTransparencyNow = () => isReduced(store.getState());

export function setTransparencyPreference(value: string) {
  const choice = choiceOf(value);
  if (choice === store.getState().choice) return;
  store.setState({ choice });
  void quietly('keep the transparency', () =>
    choice === 'system' ? deleteSecret(CHOICE_KEY) : writeSecret(CHOICE_KEY, choice),
  );
}

export const restoreTransparency = () =>
  quietly('read the transparency', async () => store.setState({ choice: choiceOf(await readSecret(CHOICE_KEY)) }));

let watchesSystem = false;

/** Tells whenever `reduceTransparencyNow` gives another answer. */
export function watchTransparency(listener: () => void) {
  if (!watchesSystem) {
    watchesSystem = true;
    void quietly('ask the phone for its transparency', watchSystem);
  }
  return store.subscribe((now, before) => {
    if (isReduced(now) !== isReduced(before)) listener();
  });
}

async function watchSystem() {
  const note = (reducedBySystem: boolean) => store.setState({ reducedBySystem });
  AccessibilityInfo.addEventListener('reduceTransparencyChanged', note);
  note(await AccessibilityInfo.isReduceTransparencyEnabled());
}
