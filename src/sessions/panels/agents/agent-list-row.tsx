/*
 * Draws one agent as a pressable row: a square with an icon for its relation, a line with its
 * state and plan count, then its title, current step, activity and running time. Everything comes
 * from the one entry, and the row keeps no state. The ticking part is left to `RunTime`, which has
 * its own clock, so a passing second does not draw the whole row again.
 */
import { StyleSheet, View } from 'react-native';

import type { AgentEntry } from '@/data/sessions/agents/entries';
import { agentStateLabel, costWords, RELATION_LABELS, tokenWords } from '@/data/sessions/agents/words';
import { progressShort } from '@/data/sessions/plan-progress';
import { dotted } from '@/lib/dotted';
import { spoken } from '@/lib/spoken';
import { RowPress } from '@/ui/components/lists/row-press';
import { Line } from '@/ui/components/text/line';
import { Caption, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { PlanCount } from '../../home/plan-count';
import { AgentSquare, AgentStateLine } from '../../rows/agent-parts';
import { LineChevron } from '../../rows/quiet-line';

import { RunTime } from './run-time';

interface AgentListRowProps {
  entry: AgentEntry;
  /** Stands in the place of its relation to the session. */
  kind?: string;
  onPress: () => void;
}

export function AgentListRow({ entry, kind, onPress }: AgentListRowProps) {
  const { key, relation, state, live, todos, activity } = entry;
  // An empty title also becomes "Untitled", which a `??` would let through. The label for screen
  // readers uses the same word.
  const title = entry.title || 'Untitled';
  // The step in hand is both shown and spoken only while the agent is live, so a plan left
  // unfinished does not claim that work goes on. The plan count does not depend on that: with 3 of
  // 5 steps done it stays after the agent ends. It is left out for a plan with no steps, where
  // done and total would both be 0 and count as complete.
  return (
    <RowPress
      testID={`agent-${key}`}
      onPress={onPress}
      accessibilityLabel={`${spoken(title, agentStateLabel(state), live && todos?.doing, activity)}. Open`}
      style={styles.row}
    >
      <AgentSquare
        icon={relation === 'helper' ? 'users' : relation === 'fork' ? 'branch' : 'chat'}
        live={live}
        size={32}
      />
      <View style={styles.words}>
        <AgentStateLine
          kind={kind ?? RELATION_LABELS[relation]}
          state={agentStateLabel(state)}
          live={live}
          failed={state === 'failed'}
          waiting={state === 'waiting'}
        >
          {todos && todos.total > 0 && (
            <PlanCount testID={`agent-plan-${key}`} count={progressShort(todos)} done={todos.done === todos.total} />
          )}
        </AgentStateLine>
        <Txt variant="strong" numberOfLines={1}>
          {title}
        </Txt>
        <Line variant="small" tone="accent" numberOfLines={1} text={live && todos?.doing} />
        <Line variant="small" tone="muted" numberOfLines={2} text={activity} />
        <Caption numberOfLines={1}>
          <RunTime entry={entry} before={entry.model} after={dotted(tokenWords(entry.tokens), costWords(entry.cost))} />
        </Caption>
      </View>
      <LineChevron size={16} />
    </RowPress>
  );
}

/**
 * The words take the width between the square and the chevron, so long titles are cut instead of
 * pushing the chevron out.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.md,
    paddingHorizontal: SPACE.lg,
    paddingVertical: SPACE.md,
  },
  words: { flex: 1, gap: SPACE.xxs },
});
