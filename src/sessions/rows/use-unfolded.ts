import { useState } from 'react';

import { useKeepRow, useStayInPlace } from '@/ui/components/conversation-row';

/** Whether a row is unfolded. The row opens downwards, and stays open when it is scrolled out of sight. */
export function useUnfolded() {
  const [open, setOpen] = useState(false);
  const stayInPlace = useStayInPlace();
  useKeepRow(open);

  function toggle() {
    stayInPlace();
    setOpen(!open);
  }
  return [open, toggle] as const;
}
