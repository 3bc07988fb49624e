import { goBackTo } from '@/ui/components/go-back';
import type { KeyProps } from '@/ui/components/key';
import { Key } from '@/ui/components/key';
import { ScreenHeader } from '@/ui/components/screen-header';

/** Give it to `mutate`, whose callbacks end with the screen: whoever has left already must not go back once more. */
export const leaveForm = () => goBackTo('/calendar');

export const FormHeader = ({ title, save }: { title: string; save?: KeyProps }) => (
  <ScreenHeader title={title} onBack={leaveForm} divider keys={save && <Key kind="primary" size="sm" {...save} />} />
);
