/*
 * Draws the reactions of a message as chips with the emoji and the number of people. The viewer's
 * own reactions stand out in colour, and the same check decides what a tap asks for, so look and
 * action cannot disagree. Nothing is changed here: a tap goes to `onToggle`, and a new count shows
 * when the message comes in anew.
 */
import { StyleSheet, View } from 'react-native';

import type { Member } from '@/core/hub/people/records';
import { reacted, reactorNames } from '@/data/chat/reactions';
import type { ChatMessage } from '@/data/chat/records';
import { showToast } from '@/ui/components/feedback/toasts';
import { Press } from '@/ui/components/keys/press';
import { touchSlop } from '@/ui/components/keys/touch-slop';
import { Txt } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/**
 * Serves both the style and the touch slop, so that the reach of a chip is worked out from the
 * height it is drawn with.
 */
const HEIGHT = 28;

interface ReactionChipsProps {
  message: ChatMessage;
  members: Member[] | undefined;
  viewerId: string;
  onToggle: (emoji: string, on: boolean) => void;
}

/** A tap adds the viewer or takes them back; holding tells who reacted. */
export function ReactionChips({ message, members, viewerId, onToggle }: ReactionChipsProps) {
  // Stands before the early return, because hooks must run in the same order at every render.
  const { c } = useTheme();
  // A deleted message shows no chips even if its record still has reactions. An absent and an
  // empty list both leave out the row with its spacing.
  if (message.deleted || !message.reactions?.length) return null;
  return (
    <View testID={`reactions-${message.id}`} style={styles.row}>
      {message.reactions.map((reaction) => {
        const { emoji, user_ids } = reaction;
        const own = reacted(reaction, viewerId);
        const names = reactorNames(reaction, members, viewerId);
        // The emoji is the key, so a message must list each emoji once, with all its people in
        // `user_ids`.
        return (
          <Press
            key={emoji}
            testID={`reaction-${message.id}-${emoji}`}
            accessibilityLabel={`${emoji} ${user_ids.length}: ${names}. ${own ? 'Take back' : 'Add yours'}`}
            chosen={own}
            haptic="none"
            scale={0.92}
            hitSlop={touchSlop(HEIGHT)}
            onPress={() => onToggle(emoji, !own)}
            onLongPress={() => showToast(`${emoji} ${names}`)}
            style={[
              styles.chip,
              {
                backgroundColor: c[own ? 'color-accent-soft' : 'color-fill'],
                borderColor: c[own ? 'color-accent' : 'color-hairline'],
              },
            ]}
          >
            <Txt>{emoji}</Txt>
            <Txt variant="smallStrong" tone={own ? 'accent' : 'muted'} style={styles.count}>
              {user_ids.length}
            </Txt>
          </Press>
        );
      })}
    </View>
  );
}

/**
 * Digits of equal width keep a chip from changing its size when the count goes from 1 to 2.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
    minHeight: HEIGHT,
    paddingHorizontal: SPACE.sm,
    borderRadius: RADIUS.pill,
    borderWidth: 1,
  },
  count: { fontVariant: ['tabular-nums'] },
});
