import { requireOptionalNativeModule } from 'expo';
import { setStringAsync } from 'expo-clipboard';

/** The app's own native module. There is none in a browser. */
const secrets = requireOptionalNativeModule<{ copySecret(text: string): Promise<void> }>('OrvaneClipboard');

/** Both give false, or fail, when the text is not on the clipboard. */
export const copy = (text: string): Promise<boolean> => setStringAsync(text);

/** Neither shown by Android nor remembered by keyboards. */
export const copySecret = (text: string): Promise<boolean> =>
  secrets ? secrets.copySecret(text).then(() => true) : copy(text);
