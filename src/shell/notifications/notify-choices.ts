// Which notices about sessions the person wants from this phone while the app is in front.
import { createStore, useStore } from 'zustand';

import { quietly } from '@/lib/quietly';
import { recordOf } from '@/lib/wire-data';
import { readSecret, writeSecret } from '@/platform/secure-store';

export const NOTIFY_EVENTS = ['needs', 'done', 'failed'] as const;
export type NotifyEvent = (typeof NOTIFY_EVENTS)[number];
export type NotifyChoices = Record<NotifyEvent, boolean>;

export const NOTIFY_LABELS: Record<NotifyEvent, { label: string; hint: string }> = {
  needs: { label: 'A session needs you', hint: 'A question, a permission or a secret.' },
  done: { label: 'A turn finished', hint: 'The agent is done and waits for your next message.' },
  failed: { label: 'A session failed', hint: 'It stopped with an error or a plan limit.' },
};

export const DEFAULT_NOTIFY: NotifyChoices = { needs: true, done: true, failed: true };

const STORE_KEY = 'orvane.notify';

export const store = createStore<NotifyChoices>(() => DEFAULT_NOTIFY);

export const notifyChoice = () => store.getState();
export const notifyWanted = (event: NotifyEvent) => notifyChoice()[event];
export const useNotifyChoice = () => useStore(store);

export function setNotify(event: NotifyEvent, on: boolean) {
  if (notifyWanted(event) === on) return;
  store.setState({ [event]: on });
  void quietly('keep what to notify of', () => writeSecret(STORE_KEY, JSON.stringify(notifyChoice())));
}

export const restoreNotify = () =>
  quietly('read what to notify of', async () => {
    const kept = await readSecret(STORE_KEY);
    if (kept !== null) store.setState(cleanNotify(JSON.parse(kept)));
  });

export function cleanNotify(value: unknown): NotifyChoices {
  const kept = recordOf(value);
  const flag = (event: NotifyEvent) => {
    const on = kept[event];
    return typeof on === 'boolean' ? on : DEFAULT_NOTIFY[event];
  };
  return { needs: flag('needs'), done: flag('done'), failed: flag('failed') };
}
