import { copyText } from '@/ui/components/copy-text';
import { IconKey } from '@/ui/components/icon-key';

interface CopyKeyProps {
  label: string;
  /** Gives the text to copy. Called when the key is pressed. */
  text: () => string;
  /** The words of the toast. */
  copied: string;
}

export function CopyKey({ label, text, copied }: CopyKeyProps) {
  return <IconKey icon="copy" label={label} size={30} onPress={() => copyText(text(), copied)} />;
}
