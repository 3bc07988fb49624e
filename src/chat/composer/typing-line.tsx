import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import type { Member } from '@/core/hub/people/records';
import { typingLine, typingNow, typingQuery } from '@/data/chat/typing';
import { EMPTY_LINE, Txt } from '@/ui/components/text/txt';
import { useNow } from '@/ui/hooks/use-now';
import { fadeIn, fadeOut } from '@/ui/theme/motion';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export interface TypingLineProps {
  channelId: string;
  members: Member[] | undefined;
  viewerId: string;
}

export function TypingLine({ channelId, members, viewerId }: TypingLineProps) {
  const { c } = useTheme();
  const { data: marks } = useQuery(typingQuery(channelId));

  // Nothing takes out old marks, so the clock runs only until the last one has passed.
  const last = Math.max(0, ...Object.entries(marks ?? {}).map(([id, until]) => (id === viewerId ? 0 : until)));
  const [passed, setPassed] = useState(0);
  const now = useNow(1000, last > passed);
  if (last > passed && now >= last) setPassed(last);

  const typing = typingNow(marks, viewerId, now);
  // The conversation above would jump whenever somebody begins or ends.
  if (typing.length === 0) {
    return (
      <Txt variant="caption" aria-hidden>
        {EMPTY_LINE}
      </Txt>
    );
  }
  return (
    <Animated.View testID="typing-line" entering={fadeIn()} exiting={fadeOut()} aria-live="polite" style={styles.line}>
      {[0.35, 0.65, 1].map((opacity) => (
        <View key={opacity} style={[styles.dot, { opacity, backgroundColor: c['color-accent'] }]} />
      ))}
      <Txt variant="caption" tone="muted" numberOfLines={1} style={styles.words}>
        {typingLine(typing, members)}
      </Txt>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 3, paddingHorizontal: SPACE.md },
  dot: { width: 5, height: 5, borderRadius: RADIUS.pill },
  words: { flex: 1, marginLeft: SPACE.xs },
});
