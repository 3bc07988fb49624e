// The short messages over the app. Any code can show one; the topmost `ToastHost` draws them.
import { createStore } from 'zustand';

import { shownPlace, subscribeShownPlace } from '@/core/hub/shown-place';
import { subscribeAppInFront } from '@/platform/app-in-front';

export interface Toast {
  id: number;
  text: string;
  tone: ToastTone;
  action?: ToastAction;
}

export type ToastTone = 'info' | 'success' | 'danger';

export interface ToastAction {
  label: string;
  onPress: () => void;
}

interface Toasts {
  /** Oldest first. */
  shown: readonly Toast[];
  /** The open sheets, the last one on top: toasts are drawn above it. */
  layers: readonly number[];
}

const MOST_SHOWN = 3;
const SHOWN_FOR = 2600;
const SHOWN_FOR_WITH_ACTION = 5000;

const store = createStore<Toasts>(() => ({ shown: [], layers: [] }));
let lastToast = 0;
let lastLayer = 0;

export const toasts = () => store.getState().shown;
export const subscribeToasts = (listener: () => void) => store.subscribe(listener);

// A toast may offer to undo something. That is only for whoever was shown when the toast came.
subscribeShownPlace(() => {
  if (shownPlace() === null) store.setState({ shown: toasts().filter(({ action }) => !action) });
});

/** A toast that only tells makes room for the next one. An offer stays, and so does a failure, unless it comes again. */
const staysBeside = (text: string) => (toast: Toast) =>
  !!toast.action || (toast.tone === 'danger' && toast.text !== text);

export function showToast(text: string, tone: ToastTone = 'info', action?: ToastAction) {
  const toast: Toast = { id: ++lastToast, text, tone, action };
  store.setState({ shown: [...toasts().filter(staysBeside(text)), toast].slice(-MOST_SHOWN) });
  hideInTime(toast);
}

/** Changes each time that the app comes or goes. */
let visit = { inFront: true };

function hideInTime({ id, action }: Toast) {
  const began = visit;
  const hide = () => began === visit && began.inFront && hideToast(id);
  setTimeout(hide, action ? SHOWN_FOR_WITH_ACTION : SHOWN_FOR);
}

// Nobody reads a toast while another app is in front, so its time begins anew when this one is back.
subscribeAppInFront((inFront) => {
  visit = { inFront };
  toasts().forEach(hideInTime);
});

export function hideToast(id: number) {
  const left = toasts().filter((toast) => toast.id !== id);
  if (left.length < toasts().length) store.setState({ shown: left });
}

/** 0 is the app's own layer, under every sheet. */
export const topToastLayer = () => store.getState().layers.at(-1) ?? 0;

export function openToastLayer() {
  const layer = ++lastLayer;
  store.setState(({ layers }) => ({ layers: [...layers, layer] }));
  return layer;
}

export const closeToastLayer = (closed: number) =>
  store.setState(({ layers }) => ({ layers: layers.filter((layer) => layer !== closed) }));
