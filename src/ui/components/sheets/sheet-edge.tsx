import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

import { useBottomInset, useKeyboardUp } from '@/ui/components/pages/keyboard';
import { useBelow } from '@/ui/hooks/use-below';
import { withAlpha } from '@/ui/theme/native-color';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/**
 * For a scroller at the lower edge of a sheet. Its content runs on under the system's bar, and fades out there while
 * more follows. If the rows ended above an empty strip, they would look cut. Above a keyboard the last line may be the one
 * that somebody types, and does not fade.
 */
export function useSheetEdge() {
  const { c } = useTheme();
  const inset = useBottomInset(SPACE.md);
  const [more, scroller] = useBelow((height) => height > SPACE.lg);
  const typing = useKeyboardUp();
  const ground = c['flyout-solid'];
  return {
    scroller,
    /** For the content of the scroller. */
    room: { paddingBottom: inset + SPACE.sm },
    /**
     * For the view around the scroller and the fade. It takes back the room that the sheet leaves at its lower edge.
     */
    frame: [styles.frame, { marginBottom: -inset }],
    fade: more && !typing && (
      <LinearGradient
        testID="more-below"
        colors={[withAlpha(ground, 0), ground]}
        style={[styles.fade, { height: inset + SPACE.xl }]}
      />
    ),
  };
}

const styles = StyleSheet.create({
  frame: { flexGrow: 0, flexShrink: 1 },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'none' },
});
