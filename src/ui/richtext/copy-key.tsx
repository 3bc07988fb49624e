import { setStringAsync } from 'expo-clipboard';

import { IconKey } from '@/ui/components/icon-key';
import { showToast } from '@/ui/components/toasts';
import { quietly } from '@/ui/quietly';

interface CopyKeyProps {
  label: string;
  /** Called when the key is pressed. */
  text: () => string;
  /** What the toast says. */
  copied: string;
}

export function CopyKey({ label, text, copied }: CopyKeyProps) {
  function copy() {
    void quietly(() => setStringAsync(text()));
    showToast(copied);
  }
  return <IconKey icon="copy" label={label} size={30} onPress={copy} />;
}
