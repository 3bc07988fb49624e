import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { projectsQuery } from '@/core/hub/projects/queries';
import { isLive, noAccessLine } from '@/data/chat/cards';
import { useShareSession } from '@/data/chat/changes';
import { cardQuery } from '@/data/chat/queries';
import type { MessageCard } from '@/data/chat/records';
import { stateName } from '@/data/state-names';
import { go } from '@/shell/go';
import { toastError } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { Key } from '@/ui/components/keys/key';
import { Press } from '@/ui/components/keys/press';
import { Dot } from '@/ui/components/marks/dot';
import { Icon } from '@/ui/components/marks/icon';
import { cardGround } from '@/ui/components/pages/surface';
import { Age } from '@/ui/components/text/age';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import type { ColourTokens } from '@/ui/theme/color-tokens';
import { ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { cardHeading, cardTarget } from './card-facts';
import { CardTile } from './card-tile';

const STATE_DOTS: Partial<Record<string, keyof ColourTokens>> = {
  starting: 'color-accent',
  working: 'color-accent',
  in_progress: 'color-accent',
  open: 'color-accent',
  waiting: 'color-warning',
  in_review: 'color-warning',
  failed: 'color-danger',
  done: 'color-success',
  merged: 'color-success',
};

interface ChatCardProps {
  channelId: string;
  /** The card as the message brought it. */
  card: MessageCard;
  onLongPress?: () => void;
}

/** A session, an issue, a pull request or an event that a message names, as it is now. */
export function ChatCard({ channelId, card: sent, onLongPress }: ChatCardProps) {
  const theme = useTheme();
  const { c } = theme;
  const { data: card } = useQuery({ ...cardQuery(channelId, sent, isLive(sent)), subscribed: useFocused() });
  const { data: projects } = useQuery(projectsQuery);
  const target = cardTarget(card, channelId, projects);
  const heading = cardHeading(card);
  const title = card.access ? (card.title ?? '') : noAccessLine(card);
  const ownSession = card.kind === 'session' && !!card.own;

  return (
    <View style={[styles.card, { backgroundColor: cardGround(theme), borderColor: c['color-border'] }]}>
      <Press
        testID={`card-${card.kind}-${card.id}`}
        accessibilityLabel={`${heading}: ${title}${card.state ? `, ${stateName(card.state)}` : ''}`}
        accessibilityHint={target && 'Opens it'}
        disabled={!target}
        scale={0.99}
        onPress={() => target && go.to(target)}
        onLongPress={onLongPress}
        style={styles.face}
        pressedStyle={{ backgroundColor: c['color-fill'] }}
      >
        <CardTile card={card} />
        <View style={styles.words}>
          <Caption numberOfLines={1}>{heading}</Caption>
          <Txt variant={card.access ? 'smallStrong' : 'small'} tone={card.access ? 'text' : 'muted'} numberOfLines={2}>
            {title}
          </Txt>
          {card.access && <Facts card={card} sharedByViewer={ownSession && !!card.shared_here} />}
        </View>
        {target && !ownSession && (
          <View style={styles.chevron}>
            <Icon name="chevronRight" color={c['color-faint']} />
          </View>
        )}
      </Press>
      {ownSession && (
        <View style={[styles.foot, { borderTopColor: c['color-hairline'] }]}>
          <ShareKey channelId={channelId} card={card} />
        </View>
      )}
    </View>
  );
}

function Facts({ card: { state, updated_at }, sharedByViewer }: { card: MessageCard; sharedByViewer: boolean }) {
  const { c } = useTheme();
  if (!state && !updated_at && !sharedByViewer) return null;
  return (
    <View style={styles.facts}>
      {!!state && (
        <View style={styles.fact}>
          <Dot ink={STATE_DOTS[state] ?? 'color-faint'} size={7} />
          <Txt variant="caption" tone="muted">
            {stateName(state)}
          </Txt>
        </View>
      )}
      {!!updated_at && <Age at={updated_at} />}
      {sharedByViewer && (
        <View style={styles.fact}>
          <Icon name="users" size={ICON.sm} color={c['color-accent-ink']} />
          <Txt variant="caption" tone="accent">
            Shared here
          </Txt>
        </View>
      )}
    </View>
  );
}

function ShareKey({ channelId, card: { id, shared_here } }: Pick<ChatCardProps, 'channelId' | 'card'>) {
  const { mutateAsync } = useShareSession(channelId);
  const [toggle, busy] = useOnce(() =>
    mutateAsync({ threadId: id, shared: !shared_here }).then(
      () => showToast(shared_here ? 'No longer shared here' : 'Shared here'),
      toastError,
    ),
  );
  return (
    <Key
      testID={`card-share-${id}`}
      label={shared_here ? 'Stop sharing' : 'Share here'}
      kind="quiet"
      size="sm"
      busy={busy}
      onPress={toggle}
    />
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 360, borderRadius: RADIUS.lg, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  face: { flexDirection: 'row', gap: SPACE.md, padding: SPACE.md },
  words: { flex: 1, gap: SPACE.xxs },
  chevron: { alignSelf: 'center' },
  foot: { borderTopWidth: StyleSheet.hairlineWidth },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: SPACE.sm },
  fact: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
});
