import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { sessionUsageQuery } from '@/core/hub/usage/queries';
import { logItems } from '@/core/session/log/log-item-builder';
import { STATE_LABELS } from '@/core/session/session-state';
import type { Thread, ThreadState } from '@/core/session/thread';
import { useLog } from '@/data/sessions/use-log';
import { dotted } from '@/lib/dotted';
import { known } from '@/lib/known';
import { STATE_FILL, STATE_INK } from '@/ui/components/marks/state-colours';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { sessionFigures, startedText, turnTotals } from './session-figures';

interface SummaryCardProps {
  thread: Thread;
  projectKey?: string;
  device?: string;
}

export function SummaryCard({ thread, projectKey, device }: SummaryCardProps) {
  return (
    <Surface gap={SPACE.sm}>
      <View style={styles.row}>
        <StateBadge state={thread.state} />
        <Caption numberOfLines={2} style={styles.rest}>
          {dotted(projectKey, device, startedText(thread.created_at))}
        </Caption>
      </View>
      <Line variant="title" numberOfLines={3} style={styles.title} text={thread.title} />
      <Figures thread={thread} />
    </Surface>
  );
}

export function StateBadge({ state }: { state: ThreadState }) {
  const { c } = useTheme();
  return (
    <View style={[styles.badge, { backgroundColor: c[STATE_FILL[state]] }]}>
      <Txt variant="caption" style={{ color: c[STATE_INK[state]] }}>
        {known(STATE_LABELS, state, state)}
      </Txt>
    </View>
  );
}

function Figures({ thread }: { thread: Thread }) {
  const events = useLog(thread.id, (log) => log.events) ?? [];
  const hasOlder = useLog(thread.id, (log) => log.hasOlder);
  const usage = useQuery({ ...sessionUsageQuery(thread), subscribed: useFocused() }).data;
  const { cost, time, turns, tokens } = sessionFigures(turnTotals(logItems(events)), usage);
  return (
    <>
      <View style={styles.row}>
        <StatTile testID="stat-cost" value={cost} label="Cost, list price" />
        <StatTile testID="stat-time" value={time} label={hasOlder ? 'Agent time, recent' : 'Agent time'} />
      </View>
      <View style={styles.row}>
        <StatTile testID="stat-turns" value={turns} label="Turns" />
        <StatTile testID="stat-tokens" value={tokens} label="Tokens" />
      </View>
    </>
  );
}

export function StatTile({ value, label, testID }: { value: string; label: string; testID: string }) {
  const { c } = useTheme();
  return (
    <View testID={testID} style={[styles.tile, { backgroundColor: c['color-fill'] }]}>
      <Txt variant="number" numberOfLines={1} adjustsFontSizeToFit>
        {value}
      </Txt>
      <Caption numberOfLines={2}>{label}</Caption>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  title: { marginBottom: SPACE.xs },
  rest: { flex: 1 },
  badge: { justifyContent: 'center', minHeight: 22, paddingHorizontal: SPACE.sm, borderRadius: RADIUS.pill },
  tile: { flex: 1, padding: SPACE.md, borderRadius: RADIUS.lg },
});
