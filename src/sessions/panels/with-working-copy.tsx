import type { ReactNode } from 'react';

import type { EmptyStateProps } from '@/ui/components/feedback/empty-state';
import { EmptyState } from '@/ui/components/feedback/empty-state';

import { NotThereYet } from './not-there-yet';
import type { useSession } from './use-session';

interface WithWorkingCopyProps extends Pick<EmptyStateProps, 'icon' | 'title'> {
  session: ReturnType<typeof useSession>;
  children: ReactNode;
}

/**
 * Draws its children while the session's working copy can be read. Otherwise it says why not, with `icon` and `title`.
 */
export function WithWorkingCopy({ session: { thread, t, away }, children, ...empty }: WithWorkingCopyProps) {
  if (!t) return <NotThereYet error={thread.error} />;
  return away ? <EmptyState {...empty} body={away} /> : children;
}
