import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ThreadState } from '@/core/session/thread';
import type { PressProps } from '@/ui/components/keys/press';
import { RowPress } from '@/ui/components/lists/row-press';
import { StateDot } from '@/ui/components/marks/state-dot';
import { SPACE } from '@/ui/theme/tokens';

interface SessionPressProps extends PressProps {
  state: ThreadState;
  children: ReactNode;
  end?: ReactNode;
}

/** The frame of a row that stands for a session: the dot of its state, and lines of text beside it. */
export function SessionPress({ state, children, end, ...press }: SessionPressProps) {
  return (
    <RowPress {...press} style={styles.row}>
      <View style={styles.dot}>
        <StateDot state={state} />
      </View>
      <View style={styles.body}>{children}</View>
      {end}
    </RowPress>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: SPACE.sm,
    paddingLeft: SPACE.md,
    paddingRight: SPACE.lg,
    paddingVertical: SPACE.md,
  },
  // As high as the title's line, so that the dot stands in its middle.
  dot: { alignItems: 'center', justifyContent: 'center', width: 22, height: 22 },
  body: { flex: 1, gap: SPACE.xxs },
});
