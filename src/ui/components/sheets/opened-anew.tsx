import type { ComponentType } from 'react';
import { useState } from 'react';

import { useKept } from '@/ui/hooks/use-kept';

import type { SheetProps, SheetState } from './sheet';

/** The props of a form in a sheet. The form gives those that are not its own to its sheet. */
export type Opened<Props> = Props & SheetState & Required<Pick<SheetProps, 'onDismissed'>>;

/**
 * A sheet whose form is made anew for each opening, and ends once the sheet has slid away. What would follow a late answer
 * ends with the form, so that it neither opens nor closes anything.
 *
 *   export const RenameSheet = openedAnew(Form);
 */
export function openedAnew<Props>(Form: ComponentType<Opened<Props>>) {
  return function OpenedAnew(props: Props & SheetState) {
    const { open } = props;
    const { opening } = useKept(open || null);
    const [gone, setGone] = useState(0);
    // A sheet may also be out of sight because another screen covers it.
    return opening > gone && <Form key={opening} {...props} onDismissed={() => open || setGone(opening)} />;
  };
}
