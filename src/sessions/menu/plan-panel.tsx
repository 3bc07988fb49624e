// The agent's to-do lists: the one it works on, and those that it has replaced.
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { formatTime } from '@/core/hub/time-words';
import { earlierLine, hasPlan, listProgress, progressWords } from '@/data/sessions/plan-progress';
import type { PlanList, ThreadPlan } from '@/data/sessions/records';
import { dotted } from '@/lib/dotted';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { ListRow } from '@/ui/components/lists/list-row';
import { Rows } from '@/ui/components/lists/rows';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Icon } from '@/ui/components/marks/icon';
import { Surface } from '@/ui/components/pages/surface';
import { Txt } from '@/ui/components/text/txt';
import { useNow } from '@/ui/hooks/use-now';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { PlanStepRow } from './plan-step-row';

/**
 * Keyed by a step's status. The lookup below falls back to the pending colour for a status that is
 * not listed.
 */
const SEGMENT_COLOURS = {
  completed: 'color-success',
  in_progress: 'color-accent',
  pending: 'color-border-strong',
} as const;

/**
 * Tells four cases apart: no `plan` yet gives a skeleton, a plan with nothing in it gives an
 * explanation, a plan with only earlier lists says so, and otherwise the current list is drawn
 * above the earlier ones.
 */
export function PlanPanel({ plan, live }: { plan: ThreadPlan | undefined; live: boolean }) {
  // One `now` is passed to all the lists, so the times on the panel are worked out from the same
  // moment. The hook has to run before the early returns below.
  const now = useNow(1000, live);
  if (!plan) return <SkeletonRows rows={3} />;
  if (!hasPlan(plan)) {
    return (
      <Txt tone="muted">
        No plan in this session yet. When the agent makes a to-do list, it shows here and moves as it works.
      </Txt>
    );
  }
  return (
    <>
      {plan.current ? (
        <CurrentPlan list={plan.current} live={live} now={now} />
      ) : (
        <Txt tone="muted">{"No list now. The agent's earlier plans are below."}</Txt>
      )}
      {plan.earlier.length > 0 && <EarlierPlans lists={plan.earlier} now={now} />}
    </>
  );
}

function CurrentPlan({ list, live, now }: { list: PlanList; live: boolean; now: number }) {
  const { c } = useTheme();
  const progress = listProgress(list);
  // With 3 of 5 steps done the heading shows what the agent is doing, in the accent tone; with 5
  // of 5 it shows "All done" in the success tone.
  const allDone = progress.done === progress.total;
  return (
    <>
      <View style={styles.head}>
        <Txt variant="heading" style={styles.count}>
          {progressWords(progress)}
        </Txt>
        <Txt variant="small" tone={allDone ? 'success' : 'accent'} numberOfLines={2} style={styles.grow}>
          {allDone ? 'All done' : progress.doing}
        </Txt>
      </View>
      <View style={styles.segments}>
        {list.steps.map(({ id, status }) => (
          <View
            key={id}
            style={[styles.segment, { backgroundColor: c[SEGMENT_COLOURS[status] ?? SEGMENT_COLOURS.pending] }]}
          />
        ))}
      </View>
      <View style={styles.steps}>
        {list.steps.map((step) => (
          <PlanStepRow key={step.id} step={step} live={live} now={now} />
        ))}
      </View>
    </>
  );
}

/**
 * Draws the replaced lists as rows that fold open. Their steps get `live` as false even while the
 * session is running, since the agent no longer works on those lists.
 */
function EarlierPlans({ lists, now }: { lists: PlanList[]; now: number }) {
  const { c } = useTheme();
  // Holds the `started_at` of the open list, so at most one is open and opening another folds the
  // first. It holds no position, because a newly replaced list can shift the others, and the open
  // one should stay open. The lists therefore need different start times.
  const [opened, setOpened] = useState<string>();
  return (
    <>
      <SectionHeader label="Earlier plans" count={lists.length} />
      <Surface kind="flat">
        <Rows inset={0}>
          {lists.map((list, at) => {
            const { started_at, ended_at, steps } = list;
            const open = started_at === opened;
            // The first step's text stands for the whole list; a list without steps, or with an
            // empty first text, is called "Plan".
            const title = steps[0]?.text || 'Plan';
            return (
              <View key={started_at}>
                <ListRow
                  testID={`plan-earlier-${at}`}
                  leading={<Icon name={open ? 'chevronDown' : 'chevronRight'} color={c['color-faint']} />}
                  title={title}
                  subtitle={dotted(earlierLine(list), ended_at && `replaced ${formatTime(ended_at)}`)}
                  accessibilityLabel={`${title}, ${earlierLine(list)}. ${open ? 'Fold' : 'Open'}`}
                  onPress={() => setOpened(open ? undefined : started_at)}
                />
                {open && (
                  <View style={styles.earlierSteps}>
                    {steps.map((step) => (
                      <PlanStepRow key={step.id} step={step} live={false} now={now} />
                    ))}
                  </View>
                )}
              </View>
            );
          })}
        </Rows>
      </Surface>
    </>
  );
}

/**
 * The segments share the width of the row equally, one to a step, so a list of four gives each
 * about a quarter. Tabular digits keep the count from changing width as its numbers change.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md },
  count: { fontVariant: ['tabular-nums'] },
  grow: { flex: 1 },
  segments: { flexDirection: 'row', gap: SPACE.xxs + 1 },
  segment: { flex: 1, height: 4, borderRadius: RADIUS.pill },
  // The marks of the steps line up with the words above them.
  steps: { marginHorizontal: -SPACE.sm },
  earlierSteps: { paddingHorizontal: SPACE.sm, paddingBottom: SPACE.sm },
});
