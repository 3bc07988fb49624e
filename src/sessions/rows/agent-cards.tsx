// The other agents in a conversation: a helper that the agent asked, and a session that it started.
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { agentText, sessionEntry } from '@/data/sessions/agents/entries';
import { threadAgentsQuery } from '@/data/sessions/agents/queries';
import { costWords, helperFacts, helperLabel, agentStateLabel, tokenWords } from '@/data/sessions/agents/words';
import { dotted } from '@/lib/dotted';
import { Press } from '@/ui/components/keys/press';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { AgentSquare, AgentStateLine } from './agent-parts';
import type { RowOf } from './conversation-row';
import { LineChevron } from './quiet-line';
import { useRowActions } from './row-actions';
import { toolText } from './tool-words';

export function HelperRow({ row }: { row: RowOf<'helper'> }) {
  const { workDir, openAgent } = useRowActions();
  const { key, title, status, activity } = row;
  return (
    <AgentCard
      testID={`helper-${key}`}
      kind="Helper"
      title={title}
      state={helperLabel(status)}
      live={status === 'running'}
      failed={status === 'failed'}
      activity={typeof activity === 'string' ? activity : toolText(activity, workDir)}
      facts={helperFacts(row)}
      onPress={() => openAgent(agentText({ kind: 'helper', key }))}
    />
  );
}

export function StartedRow({ row: { key, to, text } }: { row: RowOf<'started'> }) {
  const { threadId, openAgent } = useRowActions();
  const agents = useQuery({ ...threadAgentsQuery(threadId), subscribed: useFocused() });
  const session = agents.data?.sessions.find(({ id }) => id === to.threadId);
  const entry = session && sessionEntry(session);
  return (
    <AgentCard
      testID={`started-${key}`}
      kind="Session"
      title={to.title || 'A new session'}
      state={entry ? agentStateLabel(entry.state) : 'Started'}
      live={entry?.live ?? false}
      failed={entry?.state === 'failed'}
      activity={entry?.activity || text}
      facts={entry ? dotted(entry.model, tokenWords(entry.tokens), costWords(entry.cost)) : ''}
      onPress={() => openAgent(agentText({ kind: 'session', id: to.threadId }))}
    />
  );
}

interface AgentCardProps {
  kind: string;
  title: string;
  state: string;
  live: boolean;
  failed: boolean;
  activity: string;
  facts: string;
  onPress: () => void;
  testID: string;
}

function AgentCard({ kind, title, state, live, failed, activity, facts, onPress, testID }: AgentCardProps) {
  const { c } = useTheme();
  return (
    <Press
      testID={testID}
      scale={0.985}
      onPress={onPress}
      accessibilityLabel={`${kind} ${title}, ${state}. Open its work`}
      style={[styles.card, { backgroundColor: c['tile-bg'], borderColor: c[live ? 'color-accent' : 'tile-border'] }]}
    >
      <AgentSquare icon="users" live={live} size={30} />
      <View style={styles.words}>
        <AgentStateLine kind={kind} state={state} live={live} failed={failed} />
        <Txt variant="smallStrong" numberOfLines={1}>
          {title}
        </Txt>
        <Line variant="small" tone="muted" numberOfLines={1} text={activity} />
        <Line variant="caption" tone="faint" numberOfLines={1} text={facts} />
      </View>
      <LineChevron size={16} />
    </Press>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.md,
    padding: SPACE.md,
    borderRadius: RADIUS.xl,
    borderWidth: StyleSheet.hairlineWidth,
  },
  words: { flex: 1, gap: SPACE.xxs },
});
