import { useState } from 'react';

import { useKeepRow, useStayInPlace } from '@/ui/components/conversation-row';

/** For a row that unfolds: it opens downwards, and stays open when it is scrolled away. */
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
