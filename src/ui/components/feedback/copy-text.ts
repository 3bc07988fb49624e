import { copy, copySecret } from '@/platform/clipboard';

import type { ToastTone } from './toasts';
import { showToast } from './toasts';

/** Puts the text on the clipboard, and says `copied` only when it is there. */
export const copyText = (text: string, copied = 'Copied', tone?: ToastTone) => told(copy(text), copied, tone);

/** The same for a text that only the person may see, and that nothing should remember. */
export const copySecretText = (text: string, copied: string) => told(copySecret(text), copied);

async function told(copying: Promise<boolean>, copied: string, tone: ToastTone = 'info'): Promise<boolean> {
  const done = await copying.catch(() => false);
  if (done) showToast(copied, tone);
  else showToast('Could not copy', 'danger');
  return done;
}
