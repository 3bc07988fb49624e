import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { RefreshControl } from 'react-native';

import { useTheme } from '@/ui/theme/use-theme';

export interface PullProps {
  /**
   * The page was pulled down. The spinner shows until what it returns has settled. By default all that is on show and no
   * longer fresh is read again, as when the app comes to the front.
   */
  onRefresh?: () => unknown;
  /** For a screen that says by itself when the spinner shows. */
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
