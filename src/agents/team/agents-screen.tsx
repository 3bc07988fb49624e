import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { PressCard } from '@/agents/press-card';
import { AgentFace } from '@/common/people/agent-face';
import { agentColor, agentFace, roleLine } from '@/data/agents/looks';
import { customAgentsQuery } from '@/data/agents/queries';
import type { CustomAgent } from '@/data/agents/records';
import { heartbeatLine, modeLabel } from '@/data/agents/words';
import { MINUTE_MS } from '@/lib/durations';
import { go } from '@/shell/go';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { withStates } from '@/ui/components/feedback/query-states';
import { RowList } from '@/ui/components/lists/row-list';
import { Badge } from '@/ui/components/marks/badge';
import { Icon } from '@/ui/components/marks/icon';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Txt } from '@/ui/components/text/txt';
import { useNow } from '@/ui/hooks/use-now';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { SpendBar } from './spend-bar';

export function AgentsScreen() {
  const focused = useFocused();
  const agents = useQuery({ ...customAgentsQuery, subscribed: focused });
  const now = useNow(MINUTE_MS, focused);
  return (
    <Screen testID="agents">
      <ScreenHeader title="Agents" subtitle={agents.data && `${agents.data.length} in the company`} parent="/you" />
      <RowList
        items={withStates(agents, (list) => list.map((agent) => ({ kind: 'agent', key: agent.id, agent })))}
        draw={({ agent }) => (
          <PageBlocks>
            <AgentCard agent={agent} now={now} />
          </PageBlocks>
        )}
        onRefresh={agents.refetch}
        empty={
          <EmptyState
            testID="agents-empty"
            icon="sparkle"
            title="No agents yet"
            body="An agent is a member with its own personality, memory and heartbeat. Make one on the web or desktop app: Agents, then New agent."
          />
        }
      />
    </Screen>
  );
}

function AgentCard({ agent, now }: { agent: CustomAgent; now: number }) {
  const { c } = useTheme();
  const { id, name, heartbeat_on: beats } = agent;
  const heartbeat = heartbeatLine(agent, now);
  return (
    <PressCard
      testID={`agent-${id}`}
      leading={<AgentFace look={{ face: agentFace(agent), color: agentColor(agent.color) }} size={44} />}
      title={name}
      subtitle={roleLine(agent)}
      accessibilityLabel={`${name}, ${roleLine(agent)}. ${heartbeat}`}
      onPress={() => go.to({ pathname: '/agents/[id]', params: { id } })}
    >
      <View style={styles.line}>
        <Icon name="orbit" size={ICON.sm} color={c[beats ? 'color-accent-ink' : 'color-faint']} />
        <Txt variant="small" tone={beats ? 'accent' : 'faint'} style={styles.heartbeat}>
          {heartbeat}
        </Txt>
        <Badge label={modeLabel(agent.mode)} icon="gauge" />
      </View>
      <SpendBar agent={agent} />
    </PressCard>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  heartbeat: { flex: 1 },
});
