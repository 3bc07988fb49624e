import { useState } from 'react';
import { RefreshControl } from 'react-native';

import { useTheme } from '@/ui/theme/use-theme';

export interface PullProps {
  /** The page was pulled down. The spinner shows until what it returns has settled. */
  onRefresh?: () => unknown;
  /** For a screen that says by itself when the spinner shows. */
  refreshing?: boolean;
}

/** The `refreshControl` of a scroller. */
export function usePullToRefresh({ onRefresh, refreshing }: PullProps) {
  const { c } = useTheme();
  const [pulled, setPulled] = useState(false);
  if (!onRefresh) return undefined;
  const pull = async () => {
    setPulled(true);
    await Promise.allSettled([onRefresh()].flat());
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
