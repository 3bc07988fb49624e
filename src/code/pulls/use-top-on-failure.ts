import { useEffect, useRef } from 'react';

import type { DiffPage } from '@/ui/code/diff-files';

/** For the page. A failure is told at its top, while the menu can be opened from anywhere among its files. */
export function useTopOnFailure(failure: Error | null) {
  const page = useRef<DiffPage>(null);
  useEffect(() => {
    if (failure) page.current?.scrollToTop({ animated: true });
  }, [failure]);
  return page;
}
