import { StyleSheet, View } from 'react-native';

import { latestFailure } from '@/core/hub/changes/latest-failure';
import { useInterruptThread } from '@/core/hub/threads/changes';
import { useNudgeLane } from '@/data/chief/changes';
import { laneCanNudge, laneCanStop } from '@/data/chief/lanes';
import type { ChiefLane } from '@/data/chief/records';
import { CHIEF_SCREEN } from '@/data/chief/work-words';
import { dotted } from '@/lib/dotted';
import { go } from '@/shell/go';
import { ErrorNotice } from '@/ui/components/errors';
import { Key } from '@/ui/components/key';
import { ListRow } from '@/ui/components/list-row';
import { StateDot } from '@/ui/components/state-dot';
import { Txt } from '@/ui/components/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

/** A session that the Chief started, with the key that moves it on or stops it. */
export function LaneRow({ projectId, lane }: { projectId: string; lane: ChiefLane }) {
  const { thread_id: id, state, last_line } = lane;
  const nudgeLane = useNudgeLane(projectId);
  const interrupt = useInterruptThread(id);
  const [nudge, nudging] = useOnce(() => nudgeLane.mutateAsync(id));
  const [stop, stopping] = useOnce(() => interrupt.mutateAsync());

  const error = latestFailure(nudgeLane, interrupt);
  const canNudge = lane.can_nudge && laneCanNudge(state);
  const canStop = lane.can_stop && laneCanStop(state);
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
          {last_line !== '' && (
            <Txt variant="small" tone="muted" numberOfLines={2}>
              {last_line}
            </Txt>
          )}
          <ErrorNotice error={error} />
          {(canNudge || canStop) && (
            <View style={styles.keys}>
              {canNudge && (
                <Key
                  testID={`lane-nudge-${id}`}
                  label={CHIEF_SCREEN.nudge}
                  kind="quiet"
                  size="sm"
                  busy={nudging}
                  onPress={nudge}
                />
              )}
              {canStop && (
                <Key
                  testID={`lane-stop-${id}`}
                  label={CHIEF_SCREEN.stop}
                  kind="quiet"
                  size="sm"
                  icon="stop"
                  busy={stopping}
                  onPress={stop}
                />
              )}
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
