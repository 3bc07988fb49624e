import { StyleSheet, View } from 'react-native';

import { contextBreakdown } from '@/core/session/context-usage';
import type { ThreadLog } from '@/core/session/log/log-event';
import { latestLimits } from '@/core/session/log/log-facts';
import { planPercent } from '@/core/session/plan-limits';
import { STATE_LABELS } from '@/core/session/session-state';
import type { Thread } from '@/core/session/thread';
import { useProjectKey } from '@/data/projects/use-project-key';
import { eventsFact, useLog } from '@/data/sessions/use-log';
import { spoken } from '@/lib/spoken';
import { panelHref } from '@/sessions/panels/panel-links';
import { go } from '@/shell/go';
import { Press } from '@/ui/components/keys/press';
import { HeaderSubtitle, HeaderTitle, ScreenHeader } from '@/ui/components/pages/screen-header';
import { useLargeText } from '@/ui/hooks/use-large-text';
import { SPACE } from '@/ui/theme/tokens';

import { whereLine } from '../session-facts';
import type { OpenSheet } from '../sheets/use-open-sheet';
import { useMeters } from '../use-meters';

import { ChangesKey } from './changes-key';
import { MeterRing } from './meter-ring';
import { StateTag } from './state-tag';
import { MoreKey, WorkKey } from './top-keys';
import { useChangeCount } from './use-change-count';

interface SessionTopProps {
  id: string;
  /** Undefined while the session loads. */
  thread: Thread | undefined;
  /** Needed when the record of a Chief's chat has not come yet. */
  chiefProject: string | undefined;
  open: OpenSheet;
}

export function SessionTop({ id, thread, chiefProject, open }: SessionTopProps) {
  const projectKey = useProjectKey()(thread?.project_id);
  const where = chiefProject ? projectKey : whereLine(thread, projectKey);
  const title = thread?.title || 'Session';
  const largeText = useLargeText();
  const changes = useChangeCount(id, thread);
  return (
    <View testID="session-top">
      <ScreenHeader
        divider
        center={
          <Press
            testID="session-title"
            accessibilityLabel={`${spoken(title, thread && STATE_LABELS[thread.state], where)}. Rename`}
            scale={1}
            disabled={!thread}
            onPress={() => open({ kind: 'page', page: 'rename' })}
            style={styles.title}
          >
            <HeaderTitle>{title}</HeaderTitle>
            <View style={styles.facts}>
              {thread && <StateTag state={thread.state} />}
              {!!where && !largeText && <HeaderSubtitle style={styles.where}>{where}</HeaderSubtitle>}
            </View>
          </Press>
        }
        actions={
          <View style={styles.keys}>
            {!!chiefProject && <WorkKey projectId={chiefProject} />}
            {thread && <Meters thread={thread} onPress={() => open({ kind: 'page', page: 'meters' })} />}
            <ChangesKey count={changes} onPress={() => go.to(panelHref(id, 'changes'))} />
            <MoreKey disabled={!thread} open={open} />
          </View>
        }
      />
    </View>
  );
}

const limitsIn = eventsFact(latestLimits);
const loggedLimits = (log: ThreadLog) => limitsIn(log) ?? limitsIn({ events: log.earlier });

function Meters({ thread, onPress }: { thread: Thread; onPress: () => void }) {
  const { context, limits, card } = useMeters(thread);
  const plan = planPercent(card?.limits.length ? card.limits : limits, useLog(thread.id, loggedLimits));
  if (!context && plan === null) return null;
  return <MeterRing context={context ? contextBreakdown(context).percent : null} plan={plan} onPress={onPress} />;
}

const styles = StyleSheet.create({
  title: { gap: SPACE.xxs, paddingRight: SPACE.sm },
  facts: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 20 },
  where: { flexShrink: 1 },
  keys: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
});
