import { requireOptionalNativeModule } from 'expo';
import { setStringAsync } from 'expo-clipboard';

/** The app's own native module. There is none in a browser. */
const secrets = requireOptionalNativeModule<{ copySecret(text: string): Promise<void> }>('OrvaneClipboard');

/** Both functions give false, or fail, when the text did not get onto the clipboard. */
export const copy = (text: string): Promise<boolean> => setStringAsync(text);

/** Copies a text that Android does not show and keyboards do not remember. */
export const copySecret = (text: string): Promise<boolean> =>
  secrets ? secrets.copySecret(text).then(() => true) : copy(text);
