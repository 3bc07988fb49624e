import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Thread } from '@/core/session/thread';
import { go } from '@/shell/go';
import { CardCell } from '@/ui/components/lists/card-cell';
import { Icon } from '@/ui/components/marks/icon';
import { Txt } from '@/ui/components/text/txt';
import { tinted } from '@/ui/theme/native-color';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { SessionActionId } from './session-actions';
import { swipeActions } from './session-actions';
import type { SessionCell } from './session-cells';
import { SessionRow } from './session-row';
import { SwipeRow } from './swipe-row';
import type { WaitingReason } from './waiting-reason';

interface SessionInCardProps extends Omit<SessionCell, 'kind' | 'key'> {
  projectKey?: string;
  /** Why the session needs the person. Such a session is lit from the left. */
  reason?: WaitingReason;
  onAct: (thread: Thread, id: SessionActionId) => void;
  onMenu: (thread: Thread) => void;
}

/**
 * A session in a list. A press opens it; a pull aside or a long press offers what can be done with it. Every answer of the
 * hub makes new items, so `memo` draws only the rows again whose session has changed.
 */
export const SessionInCard = memo(function SessionInCard(props: SessionInCardProps) {
  const { thread, projectKey, reason, needing, first, last, onAct, onMenu } = props;
  return (
    <CardCell first={first} last={last}>
      {/* Between two rows the light shows beside the line. */}
      {needing > 0 && (first ? <NeedsYou count={needing} /> : <Wash />)}
      <SwipeRow testID={`swipe-row-${thread.id}`} {...swipeActions(thread)} onAct={(id) => onAct(thread, id)}>
        {reason && <Wash />}
        <SessionRow
          thread={thread}
          projectKey={projectKey}
          reason={reason}
          onPress={() => go.session(thread.id)}
          onLongPress={() => onMenu(thread)}
        />
      </SwipeRow>
    </CardCell>
  );
});

function NeedsYou({ count }: { count: number }) {
  const { c } = useTheme();
  return (
    <View testID="needs-you" style={styles.header}>
      <View style={[styles.tile, { backgroundColor: tinted(c['color-warning'], 0.14) }]}>
        <Icon name="alert" size={15} color={c['color-warning']} />
      </View>
      <Txt variant="caps" tone="warning" accessibilityRole="header">
        {`Needs you  ${count}`}
      </Txt>
    </View>
  );
}

/** The light of a session that needs the person. */
function Wash() {
  const colour = useTheme().c['color-warning'];
  return (
    <LinearGradient
      colors={[tinted(colour, 0.12), tinted(colour, 0)]}
      start={{ x: 0, y: 0 }}
      end={{ x: 0.6, y: 0 }}
      style={StyleSheet.absoluteFill}
    />
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, padding: SPACE.md },
  tile: { alignItems: 'center', justifyContent: 'center', width: 26, height: 26, borderRadius: RADIUS.md },
});
