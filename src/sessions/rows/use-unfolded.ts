import { useState } from 'react';

import { useKeepRow, useRowKeeper } from '@/ui/components/conversation/conversation-row';

/** Whether a row is unfolded. The row opens downwards, and stays open when it is scrolled out of sight. */
export function useUnfolded() {
  const [open, setOpen] = useState(false);
  const { stayInPlace, followAgain } = useRowKeeper();
  useKeepRow(open);

  function toggle() {
    if (open) followAgain();
    else stayInPlace();
    setOpen(!open);
  }
  return [open, toggle] as const;
}
