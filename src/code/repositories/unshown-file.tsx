import { EmptyState } from '@/ui/components/feedback/empty-state';

/** Stands in the place of a file whose text the hub does not send. */
export const UnshownFile = ({ binary }: { binary: boolean }) => (
  <EmptyState
    icon="file"
    title={binary ? 'Not a text file' : 'Too large to show here'}
    body="Open it on the web or the desktop app."
  />
);
