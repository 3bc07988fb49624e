/*
 * Draws a row of keys, one for each quick reaction, and marks those the viewer has already given.
 * It keeps no state: the marks come from the message's reactions, and a tap only reports the
 * wanted change through `onPick`.
 */
import { StyleSheet, View } from 'react-native';

import { QUICK_REACTIONS, reacted } from '@/data/chat/reactions';
import type { ChatMessage } from '@/data/chat/records';
import { Press } from '@/ui/components/keys/press';
import { Txt } from '@/ui/components/text/txt';
import { HIT, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

interface QuickReactionsProps {
  message: ChatMessage;
  viewerId: string;
  /**
   * `on` is the state wanted after the tap, so it is false for an emoji the viewer has already
   * given.
   */
  onPick: (emoji: string, on: boolean) => void;
}

export function QuickReactions({ message: { reactions = [] }, viewerId, onPick }: QuickReactionsProps) {
  const { c } = useTheme();
  return (
    <View testID="quick-reactions" accessibilityRole="menu" accessibilityLabel="React" style={styles.row}>
      {QUICK_REACTIONS.map((emoji) => {
        // Both conditions must hold for the same entry: an emoji that only others have given stays
        // unmarked.
        const own = reactions.some((reaction) => reaction.emoji === emoji && reacted(reaction, viewerId));
        // `useReactTo` gives a haptic of its own, so with it behind `onPick` one from the key
        // would be felt twice.
        return (
          <Press
            key={emoji}
            testID={`react-${emoji}`}
            accessibilityRole="menuitem"
            accessibilityLabel={own ? `Take back ${emoji}` : `React with ${emoji}`}
            chosen={own}
            haptic="none"
            scale={0.88}
            onPress={() => onPick(emoji, !own)}
            style={[styles.key, own && { backgroundColor: c['color-accent-soft'], borderColor: c['color-accent'] }]}
          >
            <Txt variant="heading" allowFontScaling={false}>
              {emoji}
            </Txt>
          </Press>
        );
      })}
    </View>
  );
}

/**
 * The keys share the width evenly up to `HIT`, and `aspectRatio` keeps them square. The
 * transparent border holds its place, so marking a key shifts nothing.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: -SPACE.xs },
  key: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: HIT,
    aspectRatio: 1,
    borderRadius: RADIUS.pill,
    borderWidth: 1,
    borderColor: 'transparent',
  },
});
