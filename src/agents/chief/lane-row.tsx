/*
 * Draws one lane of the Chief's work: a row that opens its session and, below it, the last line, a
 * failure and at most one key. What the key does follows from the lane's state together with the
 * permissions in its record. Both actions are changes on the hub, and their failures come together
 * in one notice.
 */
import { useQueryClient } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { latestFailure } from '@/core/hub/changes/latest-failure';
import { refreshKeys } from '@/core/hub/changes/use-change';
import { useInterruptThread } from '@/core/hub/threads/changes';
import { useNudgeLane } from '@/data/chief/changes';
import { laneCanNudge, laneCanStop } from '@/data/chief/lanes';
import { chiefKeys } from '@/data/chief/queries';
import type { ChiefLane } from '@/data/chief/records';
import { CHIEF_SCREEN } from '@/data/chief/work-words';
import { dotted } from '@/lib/dotted';
import { go } from '@/shell/go';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { useTapsHeldFor } from '@/ui/components/keys/tap-shield';
import { ListRow } from '@/ui/components/lists/list-row';
import { StateDot } from '@/ui/components/marks/state-dot';
import { Line } from '@/ui/components/text/line';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

/** A session that the Chief started, with the key that moves it on or stops it. */
export function LaneRow({ projectId, lane }: { projectId: string; lane: ChiefLane }) {
  const { thread_id: id, state, last_line } = lane;
  const client = useQueryClient();
  const nudgeLane = useNudgeLane(projectId);
  const interrupt = useInterruptThread(id);
  // Interrupts the session and then refreshes the list. If the interrupt fails, the refresh is
  // skipped and the failure shows under the row.
  async function stop() {
    await interrupt.mutateAsync();
    // The interrupt is made with the thread's id alone, so the project's work, where this lane
    // comes from, is refreshed here by its own key.
    await refreshKeys(client, [chiefKeys.work(projectId)]);
  }

  // It stands still or it works, so there is one step at the most.
  const canNudge = lane.can_nudge && laneCanNudge(state);
  // Two things must agree: the record permits it, and the state is one that can be stopped. A
  // permitted stop on a lane that already stands still gives no key.
  const canStop = lane.can_stop && laneCanStop(state);
  // Stop goes first if both should ever hold, and the key's label, icon and testID choose in the
  // same order. Keep them in step, or the key would do something other than it says. With neither,
  // no key is drawn, so the nudge is not reached by accident.
  const [step, stepping] = useOnce(() => (canStop ? stop() : nudgeLane.mutateAsync(id)));
  const error = latestFailure(nudgeLane, interrupt);
  // Nudge and stop take turns in the same place, so a refresh can change the key under a finger.
  // The word given here changes at that same moment.
  useTapsHeldFor(canStop ? 'stop' : '');
  return (
    <>
      <ListRow
        testID={`lane-${id}`}
        leading={<StateDot state={state} />}
        title={lane.title}
        titleLines={2}
        subtitle={dotted(lane.device_name, lane.branch)}
        subtitleLines={1}
        chevron
        onPress={() => go.session(id)}
      />
      {(last_line !== '' || error !== null || canNudge || canStop) && (
        <View style={styles.below}>
          <Line variant="small" tone="muted" numberOfLines={2} text={last_line} />
          <ErrorNotice error={error} />
          {(canNudge || canStop) && (
            <View style={styles.keys}>
              <Key
                testID={`lane-${canStop ? 'stop' : 'nudge'}-${id}`}
                label={canStop ? CHIEF_SCREEN.stop : CHIEF_SCREEN.nudge}
                icon={canStop ? 'stop' : undefined}
                kind="quiet"
                size="sm"
                busy={stepping}
                onPress={step}
              />
            </View>
          )}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  // In line with the title, beside the dot's 20.
  below: { gap: SPACE.xs, paddingLeft: SPACE.lg + 20 + SPACE.md, paddingRight: SPACE.lg, paddingBottom: SPACE.sm },
  keys: { flexDirection: 'row', marginLeft: -SPACE.md },
});
