// The place of the tab bar, which floats above the screens' bottom edge.
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { SPACE } from '@/ui/theme/tokens';

export const ISLAND = { height: 62, side: SPACE.lg, lift: SPACE.md, maxWidth: 460 } as const;

/** How far the bar stands above the window's edge. The system's own bar is distance enough. */
export const islandBottom = (inset: number) => (inset > 0 ? inset : ISLAND.lift);

export const islandSpace = (inset: number) => islandBottom(inset) + ISLAND.height + SPACE.xl;

/** The padding that keeps a screen's last rows clear of the tab bar. */
export const useIslandSpace = () => islandSpace(useSafeAreaInsets().bottom);
