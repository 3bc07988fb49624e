import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { displayName } from '@/core/hub/people/names';
import { membersQuery, meQuery } from '@/core/hub/people/queries';
import { formatClockTime } from '@/core/session/clock-time';
import { Press } from '@/ui/components/keys/press';
import { Avatar } from '@/ui/components/marks/avatar';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Line } from '@/ui/components/text/line';
import { Caption, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { AttachmentThumbs } from './attachment-thumbs';
import { bubbles } from './bubble';
import type { RowOf } from './conversation-row';
import { quotesLine } from './quote-words';
import { useRowActions } from './row-actions';

/** A message given to the session: one's own at the right, another person's at the left. */
export function YouBubble({ row }: { row: RowOf<'you'> }) {
  const { c } = useTheme();
  const { openMessage } = useRowActions();
  const { key, text, quotes, note, attachments, sender } = row;
  // The person's id is taken from the cache alone: rows come and go while the list scrolls, and must not ask the hub
  // each time.
  const myId = useQuery({ ...meQuery, enabled: !!sender, refetchOnMount: false }).data?.user.id;
  const own = !sender || myId === undefined || sender === myId;
  const origin = originOf(row);
  const open = openMessage && (() => openMessage(row));

  return (
    <View style={[styles.message, own ? styles.own : styles.other]}>
      {!!sender && <SenderLine sender={sender} head={row.senderHead} at={row.at} />}
      {origin && (
        <View style={styles.tag}>
          <Icon name={origin.icon} size={12} color={c['color-faint']} />
          <Caption numberOfLines={1} style={styles.shrink}>
            {origin.text}
          </Caption>
        </View>
      )}
      {attachments.length > 0 && <AttachmentThumbs files={attachments} onLongPress={open} />}
      {(!!text || quotes > 0) && (
        <Press
          testID={`message-${key}`}
          accessibilityLabel={`${own ? 'Your message' : 'Message'}: ${text || quotesLine(quotes)}`}
          accessibilityHint={openMessage && 'Long-press for copy, rewind and fork'}
          haptic="none"
          scale={1}
          pressedStyle={styles.held}
          delayLongPress={320}
          onLongPress={open}
          style={[
            bubbles.shape,
            own ? bubbles.right : bubbles.left,
            { backgroundColor: c[own ? 'color-accent-soft' : 'color-fill'] },
          ]}
        >
          <Line variant="caption" tone="accent" text={quotes > 0 && quotesLine(quotes)} />
          {!!text && <Txt>{text}</Txt>}
          <Line variant="caption" tone="faint" text={note} />
        </Press>
      )}
    </View>
  );
}

function SenderLine({ sender, head, at }: { sender: string; head?: boolean; at?: string }) {
  const { data: members } = useQuery({ ...membersQuery, refetchOnMount: false });
  const member = members?.find(({ id }) => id === sender);
  const name = member ? displayName(member) : members ? 'Someone' : '';
  return (
    <View testID={`sender-${sender}`} style={styles.sender}>
      {head && (
        <>
          <Avatar name={name} seed={sender} size={20} />
          <Txt variant="smallStrong" numberOfLines={1} style={styles.shrink}>
            {name}
          </Txt>
        </>
      )}
      <Line variant="caption" tone="faint" text={at && formatClockTime(at)} />
    </View>
  );
}

function originOf({ from, forkedFrom, github, resumed }: RowOf<'you'>): { icon: IconName; text: string } | undefined {
  if (from) return { icon: 'forward', text: `From ${from.title || 'another session'}` };
  if (forkedFrom) return { icon: 'branch', text: `Forked from ${forkedFrom.title || 'another session'}` };
  if (github) return { icon: 'pullRequest', text: 'From GitHub' };
  if (resumed) return { icon: 'refresh', text: 'Sent by Orvane when the limit reset' };
  return undefined;
}

const styles = StyleSheet.create({
  message: { gap: SPACE.xs, paddingTop: SPACE.xs },
  own: { alignItems: 'flex-end', paddingLeft: SPACE.xxxl },
  other: { alignItems: 'flex-start', paddingRight: SPACE.xxxl },
  sender: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs + 2, maxWidth: '100%' },
  tag: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs, maxWidth: '100%' },
  held: { transform: [{ scale: 0.985 }] },
  shrink: { flexShrink: 1 },
});
