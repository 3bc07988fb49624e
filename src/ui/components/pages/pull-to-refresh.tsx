import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { RefreshControl } from 'react-native';

import { notePull } from '@/ui/hooks/use-on-screen';
import { useTheme } from '@/ui/theme/use-theme';

export interface PullProps {
  /**
   * Called when the page is pulled down. The spinner shows until the promise that it gives has settled. Without it,
   * everything on show that is stale is read again, as when the app comes to the front.
   */
  onRefresh?: () => unknown;
  /** Whether the spinner shows, for a screen that decides that itself. */
  refreshing?: boolean;
}

/** The `refreshControl` of a scroller. */
export function usePullToRefresh({ onRefresh, refreshing }: PullProps) {
  const { c } = useTheme();
  const client = useQueryClient();
  const [pulled, setPulled] = useState(false);
  const pull = async () => {
    setPulled(true);
    await Promise.allSettled([onRefresh ? onRefresh() : client.refetchQueries({ type: 'active', stale: true })].flat());
    setPulled(false);
    notePull();
  };
  return (
    <RefreshControl
      refreshing={refreshing ?? pulled}
      onRefresh={pull}
      colors={[c['color-accent']]}
      progressBackgroundColor={c['flyout-solid']}
    />
  );
}
