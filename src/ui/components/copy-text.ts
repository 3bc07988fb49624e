import { setStringAsync } from 'expo-clipboard';

import type { ToastTone } from './toasts';
import { showToast } from './toasts';

/** Puts the text on the clipboard, and says `copied` only when it is there. */
export async function copyText(text: string, copied = 'Copied', tone: ToastTone = 'info'): Promise<boolean> {
  const done = await setStringAsync(text).catch(() => false);
  if (done) showToast(copied, tone);
  else showToast('Could not copy', 'danger');
  return done;
}
