/*
 * Draws one notice as a row with an icon, its words and its age. The row works everything out from
 * the notice and the given time and keeps no state, so it changes only with its props or the
 * theme. The rules decide whether the notice is unread or muted; the presses are handed to the
 * caller.
 */
import { StyleSheet, View } from 'react-native';

import { formatDateTime, shortAgo } from '@/core/hub/time-words';
import type { HubNotice, NoticeKind } from '@/data/notices/records';
import { dotted } from '@/lib/dotted';
import { spoken } from '@/lib/spoken';
import { RowPress } from '@/ui/components/lists/row-press';
import { Dot } from '@/ui/components/marks/dot';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Line } from '@/ui/components/text/line';
import { Caption, Txt } from '@/ui/components/text/txt';
import { ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { isUnread, mutedNote } from './notice-rules';

/** How far from the screen's edge the words of a notice start. */
export const NOTICE_INSET = SPACE.lg + ICON.md + SPACE.md;

/**
 * The Record type demands an icon for each kind, so a kind added to NoticeKind fails the type
 * check until it has one here.
 */
const KIND_ICONS: Record<NoticeKind, IconName> = {
  device_load: 'gauge',
  device_memory: 'gauge',
  device_disk: 'gauge',
  device_offline: 'power',
  usage_limit: 'gauge',
  storage_limit: 'cube',
  agent_update: 'agent',
  deploy_failed: 'alert',
  secret_changed: 'key',
  second_step_failing: 'lock',
  page_comment: 'chat',
};

/**
 * The values are names of theme colours, not colours. `as const` keeps them exact enough to index
 * the theme with.
 */
const SEVERITY_COLOURS = { info: 'color-muted', warn: 'color-warning', danger: 'color-danger' } as const;

interface NoticeRowProps {
  notice: HubNotice;
  /**
   * Milliseconds since 1970, compared with the end of a mute and used for the age. It comes from
   * outside so that rows drawn together count from the same moment.
   */
  now: number;
  onPress: () => void;
  onLongPress: () => void;
}

export function NoticeRow({ notice, now, onPress, onLongPress }: NoticeRowProps) {
  const { c } = useTheme();
  // The age is taken from updated_at, so a notice that the hub updates looks recent again.
  const { id, kind, severity, title, body, source, updated_at } = notice;
  // Shown by a bold title and a dot, neither of which can be heard, so the spoken label says it as
  // well.
  const unread = isUnread(notice);
  // mutedNote gives undefined when no mute is in force. A mute until 13:00 is named at 12:59 and
  // no longer at 13:00 sharp.
  const caption = dotted(source, mutedNote(notice, now, formatDateTime));
  return (
    <RowPress
      testID={`notice-${id}`}
      accessibilityLabel={spoken(title, unread && 'unread', body, caption)}
      onPress={onPress}
      onLongPress={onLongPress}
      style={styles.row}
    >
      <View style={styles.icon}>
        <Icon name={KIND_ICONS[kind]} color={c[SEVERITY_COLOURS[severity]]} />
      </View>
      <View style={styles.words}>
        <Txt variant={unread ? 'strong' : 'body'} numberOfLines={2}>
          {title}
        </Txt>
        <Line variant="small" tone="muted" numberOfLines={2} text={body} />
        <Line variant="caption" tone="faint" numberOfLines={2} text={caption} />
      </View>
      <View style={styles.end}>
        <Caption>{shortAgo(updated_at, now)}</Caption>
        {unread && <Dot testID="unread-dot" ink="color-accent" />}
      </View>
    </RowPress>
  );
}

/**
 * NOTICE_INSET adds up this side padding, the icon's width and this gap. Change one of them and
 * the constant has to follow, or the inset no longer meets the words.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  // Both stand in the middle of the title's first line.
  icon: { paddingTop: 2 },
  end: { alignItems: 'flex-end', gap: SPACE.sm, paddingTop: 3 },
  words: { flex: 1, gap: SPACE.xxs },
});
