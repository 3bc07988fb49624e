import { InsetError } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';

/** Stands in the place of a screen's whole body, while what it shows is loading or could not be read. */
export const NotThereYet = ({ error, rows }: { error: Error | null; rows?: number }) =>
  error ? <InsetError error={error} /> : <SkeletonRows rows={rows} />;
