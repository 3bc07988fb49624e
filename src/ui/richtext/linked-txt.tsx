import type { TxtProps } from '@/ui/components/text/txt';
import { Txt } from '@/ui/components/text/txt';
import { useTheme } from '@/ui/theme/use-theme';

import { findAddresses } from './find-addresses';
import { Inlines } from './markdown-inlines';

/** A text without markdown that can be selected, and whose addresses can be tapped. */
export function LinkedTxt({ text, ...txt }: Omit<TxtProps, 'children' | 'selectable'> & { text: string }) {
  const { c } = useTheme();
  return (
    <Txt selectable {...txt}>
      <Inlines nodes={findAddresses(text)} c={c} />
    </Txt>
  );
}
