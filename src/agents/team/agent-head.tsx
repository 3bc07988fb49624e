import { StyleSheet, View } from 'react-native';

import { AgentFace } from '@/common/people/agent-face';
import { agentColor, agentFace, roleLine } from '@/data/agents/looks';
import type { CustomAgent, HeartbeatLog } from '@/data/agents/records';
import { AGENT_STATUS, heartbeatInWords, heartbeatLine } from '@/data/agents/words';
import { Badge } from '@/ui/components/marks/badge';
import { Icon } from '@/ui/components/marks/icon';
import { Detail, Txt } from '@/ui/components/text/txt';
import { useMinute } from '@/ui/hooks/use-now';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** Who the agent is, and when it wakes: by its schedule, and until that has been read, by the agent's own record. */
export function AgentHead({ agent, schedule }: { agent: CustomAgent; schedule: HeartbeatLog['heartbeat'] }) {
  const { c } = useTheme();
  const now = useMinute();
  const beats = agent.heartbeat_on;
  return (
    <>
      <View style={styles.identity}>
        <AgentFace look={{ face: agentFace(agent), color: agentColor(agent.color) }} size={64} />
        <View style={styles.words}>
          <Txt variant="heading" numberOfLines={1}>
            {agent.name}
          </Txt>
          <View style={styles.badges}>
            <Badge label="Agent" tone="accent" icon="sparkle" />
            <Badge testID="agent-status" {...(AGENT_STATUS.get(agent.status) ?? { label: agent.status })} />
          </View>
          <Detail numberOfLines={2}>{roleLine(agent)}</Detail>
        </View>
      </View>
      <View style={[styles.strip, { backgroundColor: c[beats ? 'color-accent-soft' : 'color-fill'] }]}>
        <Icon name="orbit" color={c[beats ? 'color-accent-ink' : 'color-muted']} />
        <Txt variant="small" tone={beats ? 'accent' : 'muted'} style={styles.words}>
          {schedule ? heartbeatInWords(schedule, now) : heartbeatLine(agent, now)}
        </Txt>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  identity: { flexDirection: 'row', alignItems: 'center', gap: SPACE.lg },
  words: { flex: 1, gap: SPACE.xs },
  badges: { flexDirection: 'row', gap: SPACE.xs },
  strip: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, padding: SPACE.md, borderRadius: RADIUS.lg },
});
