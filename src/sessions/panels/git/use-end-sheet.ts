import { useEffect, useRef } from 'react';

import { useStillFocused } from '@/ui/hooks/use-on-screen';

/**
 * For after a success, which may come when the sheet has long been closed. Ends it unless it was opened anew. One over which
 * another screen has come would be there again when the person returns, and offer a second time what is done. True when the
 * person is still at the sheet.
 */
export function useEndSheet(onClose: () => void) {
  const stillFocused = useStillFocused();
  const mounted = useRef(false);
  useEffect(() => {
    mounted.current = true;
    return () => void (mounted.current = false);
  }, []);
  return () => {
    const shown = mounted.current && stillFocused();
    if (shown || !stillFocused()) onClose();
    return shown;
  };
}
