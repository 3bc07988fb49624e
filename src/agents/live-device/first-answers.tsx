import type { ReactNode } from 'react';

import { InsetError } from '@/ui/components/feedback/errors';
import type { Read } from '@/ui/components/feedback/query-states';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';

/** Waits until each of the reads has had an answer. A later failure is not told: the live view has its own connection. */
export function FirstAnswers({ reads, children }: { reads: Read<unknown>[]; children: ReactNode }) {
  const open = reads.filter(({ data }) => data === undefined);
  if (open.length === 0) return children;
  const error = open.find((read) => read.error)?.error;
  return error ? <InsetError error={error} /> : <SkeletonRows rows={3} />;
}
