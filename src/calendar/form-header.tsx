import type { KeyProps } from '@/ui/components/keys/key';
import { goBackTo } from '@/ui/components/pages/go-back';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { useWhenFocused } from '@/ui/hooks/use-on-screen';
import { FormKey } from '@/work/form-key';

const toCalendar = () => goBackTo('/calendar');

/** Closes the form after a success. */
export function useLeave() {
  const whenFocused = useWhenFocused();
  return () => whenFocused(toCalendar);
}

export const FormHeader = ({ title, save }: { title: string; save?: KeyProps }) => (
  <ScreenHeader title={title} onBack={toCalendar} divider keys={save && <FormKey {...save} />} />
);
