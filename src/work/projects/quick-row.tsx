import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { AgentFace } from '@/common/people/agent-face';
import { agentColor, agentFace } from '@/data/agents/looks';
import { projectChiefChatQuery } from '@/data/chief/queries';
import type { ProjectChief } from '@/data/chief/records';
import { go } from '@/shell/go';
import { Key, KEY_HEIGHT } from '@/ui/components/keys/key';
import { Press } from '@/ui/components/keys/press';
import { touchSlop } from '@/ui/components/keys/touch-slop';
import { Txt } from '@/ui/components/text/txt';
import { useHeldBack } from '@/ui/hooks/use-held-back';
import { useLargeText } from '@/ui/hooks/use-large-text';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useSettled } from '@/ui/hooks/use-settled';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** The two ways to get an agent going in a project: its Chief, and a new session. */
export function QuickRow({ projectId }: { projectId: string }) {
  const { data, isPending } = useQuery({ ...projectChiefChatQuery(projectId), retry: false, subscribed: useFocused() });
  // The Chief stands first, and would push the key from under the finger.
  const settled = useSettled(!isPending, true);
  const chief = useHeldBack(data?.chief, !isPending, settled);
  const largeText = useLargeText();
  return (
    <View style={[styles.row, largeText && styles.wraps]}>
      {chief && <ChiefPill projectId={projectId} chief={chief} />}
      {/* When there is little room, the Chief's name is cut first. */}
      <View style={styles.whole}>
        {settled && (
          <Key icon="terminal" label="New session" kind="quiet" size="sm" onPress={() => go.startSession(projectId)} />
        )}
      </View>
    </View>
  );
}

function ChiefPill({ projectId, chief }: { projectId: string; chief: ProjectChief }) {
  const { p } = useTheme();
  const { agent_name: name, agent_avatar: avatar, agent_color } = chief;
  const label = `Chat with ${name}`;
  return (
    <Press
      testID="project-chief"
      accessibilityLabel={label}
      hitSlop={touchSlop(KEY_HEIGHT.sm)}
      onPress={() => go.to({ pathname: '/chief/[projectId]', params: { projectId } })}
      style={[styles.pill, { backgroundColor: p.raised, borderColor: p.border }]}
    >
      <AgentFace look={{ face: agentFace({ avatar, name }), color: agentColor(agent_color) }} size={20} />
      <Txt variant="smallStrong" numberOfLines={1} style={styles.name}>
        {label}
      </Txt>
    </Press>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, minHeight: KEY_HEIGHT.sm },
  wraps: { flexWrap: 'wrap' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    gap: SPACE.sm,
    minHeight: KEY_HEIGHT.sm,
    paddingLeft: SPACE.sm,
    paddingRight: SPACE.md,
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
  },
  name: { flexShrink: 1 },
  whole: { flexShrink: 0 },
});
