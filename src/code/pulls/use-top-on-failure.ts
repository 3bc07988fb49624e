import { useEffect, useRef } from 'react';

import type { DiffPage } from '@/ui/code/diff-files';

/**
 * Scrolls the page to its top after a failure. The error stands there, while the menu can be opened from anywhere among
 * the files.
 */
export function useTopOnFailure(failure: Error | null) {
  const page = useRef<DiffPage>(null);
  useEffect(() => {
    if (failure) page.current?.scrollToTop({ animated: true });
  }, [failure]);
  return page;
}
