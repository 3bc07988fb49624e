import { useState } from 'react';

import { useKept } from './use-kept';

/**
 * For a sheet with a form: it is made anew for each opening, and ends once it has slid away. What follows an answer in the
 * sheet ends with it, and a failure that comes later is told in a toast.
 *
 *   const { opening, onDismissed } = useOpening(props.open);
 *   return opening > 0 && <Form key={opening} {...props} onDismissed={onDismissed} />;
 */
export function useOpening(open: boolean) {
  const { opening } = useKept(open || null);
  const [gone, setGone] = useState(0);
  // A sheet may also be out of sight because another screen covers it.
  return { opening: opening > gone ? opening : 0, onDismissed: () => open || setGone(opening) };
}
