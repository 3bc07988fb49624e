import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet } from 'react-native';

import type { Thread } from '@/core/session/thread';
import { go } from '@/shell/go';
import { tinted } from '@/ui/theme/native-color';
import { useTheme } from '@/ui/theme/use-theme';

import type { SessionActionId } from './session-actions';
import { swipeActions } from './session-actions';
import { SessionRow } from './session-row';
import { SwipeRow } from './swipe-row';
import type { WaitingReason } from './waiting-reason';

export interface SessionItemProps {
  thread: Thread;
  projectKey?: string;
  /** Why the session needs the person. Such a session is lit from the left. */
  reason?: WaitingReason;
  onAct: (thread: Thread, id: SessionActionId) => void;
  onMenu: (thread: Thread) => void;
}

/**
 * A session in a list. A press opens it; a pull aside or a long press offers what can be done with it. Agents at work
 * change the lists all the time, so `memo` draws only the rows again whose session has changed.
 */
export const SessionItem = memo(function SessionItem({ thread, projectKey, reason, onAct, onMenu }: SessionItemProps) {
  return (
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
  );
});

/** The light of a session that needs the person. */
export function Wash() {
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
