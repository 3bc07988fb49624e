/*
 * Draws one card with a heading, the number of sessions and a row for each. It holds no state: the
 * sessions, their reasons and the handlers come from the parent, and each row looks up its own
 * reason by the session's id.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Thread } from '@/core/session/thread';
import type { SessionItemProps } from '@/sessions/home/session-item';
import { SessionItem } from '@/sessions/home/session-item';
import type { WaitingReason } from '@/sessions/home/waiting-reason';
import { SESSION_INSET } from '@/ui/components/card-cell';
import { Icon } from '@/ui/components/icon';
import { RowDivider } from '@/ui/components/list-row';
import { Surface } from '@/ui/components/surface';
import { Txt } from '@/ui/components/txt';
import { tinted } from '@/ui/theme/native-color';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/**
 * The handlers take their types from the session row, to which they are passed on unchanged.
 */
export interface NeedsYouCardProps extends Pick<SessionItemProps, 'onAct' | 'onMenu'> {
  /**
   * Drawn in the order given; the card neither sorts nor filters.
   */
  threads: Thread[];
  /**
   * Keyed by session id. A session without an entry is still drawn, with no reason.
   */
  reasons: ReadonlyMap<string, WaitingReason>;
  projectKey: (projectId: string | undefined) => string | undefined;
}

/** The sessions that need the person, each with its reason. They are few, and all of them are drawn. */
export function NeedsYouCard({ threads, reasons, projectKey, onAct, onMenu }: NeedsYouCardProps) {
  // The hook must stay above the early return, since React needs the same hooks in every render.
  const { c } = useTheme();
  // Without sessions the heading goes too, so no empty card is left.
  if (threads.length === 0) return null;
  // A line stands before every row but the first: three sessions have two lines. The key sits on
  // the Fragment because line and row are siblings that belong together.
  return (
    <Surface testID="needs-you">
      <View style={styles.header}>
        <View style={[styles.tile, { backgroundColor: tinted(c['color-warning'], 0.14) }]}>
          <Icon name="alert" size={15} color={c['color-warning']} />
        </View>
        <Txt variant="caps" tone="warning" accessibilityRole="header">
          {`Needs you  ${threads.length}`}
        </Txt>
      </View>
      {threads.map((thread, place) => (
        <Fragment key={thread.id}>
          {place > 0 && <Divider />}
          <SessionItem
            thread={thread}
            projectKey={projectKey(thread.project_id)}
            reason={reasons.get(thread.id)}
            onAct={onAct}
            onMenu={onMenu}
          />
        </Fragment>
      ))}
    </Surface>
  );
}

const Divider = () => (
  <View style={styles.divider}>
    <RowDivider inset={SESSION_INSET} />
  </View>
);

/**
 * The negative margin takes back the height of the line, so it moves no row down, and `zIndex`
 * keeps it above the row that then reaches under it.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, padding: SPACE.md },
  tile: { alignItems: 'center', justifyContent: 'center', width: 26, height: 26, borderRadius: RADIUS.md },
  // The line lies over the light of the row below it.
  divider: { zIndex: 1, marginBottom: -StyleSheet.hairlineWidth },
});
