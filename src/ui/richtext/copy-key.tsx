import { copyText } from '@/ui/components/copy-text';
import { IconKey } from '@/ui/components/icon-key';

interface CopyKeyProps {
  label: string;
  /** Called when the key is pressed. */
  text: () => string;
  /** What the toast says. */
  copied: string;
}

export function CopyKey({ label, text, copied }: CopyKeyProps) {
  return <IconKey icon="copy" label={label} size={30} onPress={() => copyText(text(), copied)} />;
}
