// What the composer offers after an "@" and after a "#".
import type { ReactNode } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';

import { CardTile } from '@/chat/messages/card-tile';
import { AgentBadge } from '@/common/people/agent-author';
import { PersonFace } from '@/common/people/person-face';
import { displayName, isAgentMember } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import type { AgentLooks } from '@/data/agents/looks';
import { cardKindName } from '@/data/chat/cards';
import { refLabel } from '@/data/chat/chat-tokens';
import type { MessageCard } from '@/data/chat/records';
import { stateName } from '@/data/state-names';
import { KEEPS_FOCUS } from '@/platform/typing';
import type { PressProps } from '@/ui/components/keys/press';
import { RowPress } from '@/ui/components/lists/row-press';
import { Rows } from '@/ui/components/lists/rows';
import { Surface } from '@/ui/components/pages/surface';
import { Aside, Caption, Txt } from '@/ui/components/text/txt';
import { HIT, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { MOST_SUGGESTIONS } from './mentions';

interface MentionListProps {
  candidates: Member[];
  looks: AgentLooks;
  onChoose: (member: Member) => void;
}

export const MentionList = ({ candidates, looks, onChoose }: MentionListProps) => (
  <Card testID="mention-list">
    {candidates.map((member) => (
      <Row
        key={member.id}
        testID={`mention-${member.id}`}
        accessibilityLabel={`Mention ${displayName(member)}`}
        onPress={() => onChoose(member)}
      >
        <PersonFace member={member} looks={looks} size={28} />
        <Txt variant="strong" numberOfLines={1} style={styles.name}>
          {displayName(member)}
        </Txt>
        {isAgentMember(member) ? (
          <AgentBadge />
        ) : (
          <Caption numberOfLines={1} style={styles.email}>
            {member.email}
          </Caption>
        )}
      </Row>
    ))}
  </Card>
);

interface RefListProps {
  candidates: MessageCard[];
  loading: boolean;
  onChoose: (card: MessageCard) => void;
}

export function RefList({ candidates, loading, onChoose }: RefListProps) {
  const { c } = useTheme();
  return (
    <Card testID="ref-list">
      {candidates.length === 0 && (
        <View style={[styles.row, styles.none]}>
          {loading ? (
            <ActivityIndicator accessibilityLabel="Loading" color={c['color-faint']} />
          ) : (
            <Aside>No session, issue or pull request by that name.</Aside>
          )}
        </View>
      )}
      {candidates.slice(0, MOST_SUGGESTIONS).map((card) => (
        <RefRow key={`${card.kind} ${card.id}`} card={card} onPress={() => onChoose(card)} />
      ))}
    </Card>
  );
}

function RefRow({ card, onPress }: { card: MessageCard; onPress: () => void }) {
  const { kind, id, title = '', state } = card;
  const what = kind === 'session' ? cardKindName(card) : `${cardKindName(card)} ${refLabel(card)}`;
  return (
    <Row testID={`ref-${kind}-${id}`} accessibilityLabel={`${what} ${title}`} onPress={onPress}>
      <CardTile card={card} />
      <View style={styles.words}>
        <Txt variant="strong" numberOfLines={1}>
          {title || refLabel(card)}
        </Txt>
        <Caption numberOfLines={1}>{state ? `${what} · ${stateName(state)}` : what}</Caption>
      </View>
    </Row>
  );
}

const Card = ({ testID, children }: { testID: string; children: ReactNode }) => (
  <Surface testID={testID} style={styles.shrinks}>
    <ScrollView {...KEEPS_FOCUS} keyboardShouldPersistTaps="handled" style={styles.card}>
      <Rows inset={SPACE.md}>{children}</Rows>
    </ScrollView>
  </Surface>
);

function Row(press: PressProps) {
  return <RowPress {...press} style={styles.row} />;
}

const styles = StyleSheet.create({
  // Above the keyboard of a small phone there is no room for all rows.
  shrinks: { flexShrink: 1 },
  card: { flexShrink: 1, maxHeight: 5.5 * HIT },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.sm,
    minHeight: HIT,
    paddingHorizontal: SPACE.md,
    paddingVertical: 6,
  },
  none: { justifyContent: 'center' },
  name: { flexShrink: 1, marginRight: 'auto' },
  email: { flex: 1, textAlign: 'right' },
  words: { flex: 1 },
});
