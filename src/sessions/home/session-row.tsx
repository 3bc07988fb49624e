import { useQuery } from '@tanstack/react-query';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { AgentMark } from '@/common/models/agent-mark';
import { machinesQuery } from '@/core/hub/threads/queries';
import { STATE_LABELS } from '@/core/session/session-state';
import type { Thread } from '@/core/session/thread';
import { accountBadge } from '@/data/models/runner-accounts';
import { rowPlan } from '@/data/sessions/plan-progress';
import { dotted } from '@/lib/dotted';
import { spoken } from '@/lib/spoken';
import { Icon } from '@/ui/components/marks/icon';
import { LIVE_STATES, REASON_INK, STATE_INK } from '@/ui/components/marks/state-colours';
import { Age } from '@/ui/components/text/age';
import { Line } from '@/ui/components/text/line';
import { Caption, Detail, Txt } from '@/ui/components/text/txt';
import { useHeldBack } from '@/ui/hooks/use-held-back';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { PlanCount } from './plan-count';
import { SessionPress } from './session-press';
import { sessionAccountLabel, sessionAgentLabel, sessionWhere, titleOf } from './session-words';
import type { WaitingReason } from './waiting-reason';

const HOLD_MS = 320;
/** The row's height is the same with and without a plan's count. */
const FACTS_HEIGHT = 20;

interface SessionRowProps {
  thread: Thread;
  projectKey?: string;
  /** Why the session needs the person. */
  reason?: WaitingReason;
  /** More than one where a key stands beside the row and takes some of its width. */
  titleLines?: number;
  onPress: () => void;
  onLongPress?: () => void;
}

/** A session wherever sessions are listed. */
export function SessionRow({ thread, projectKey, reason, titleLines = 1, onPress, onLongPress }: SessionRowProps) {
  const { c } = useTheme();
  const { id, state, unread } = thread;
  const title = titleOf(thread);
  return (
    <SessionPress
      testID={`session-${id}`}
      accessibilityLabel={spoken(
        title,
        projectKey,
        reason?.label ?? STATE_LABELS[state],
        reason?.detail,
        unread && 'unread',
      )}
      accessibilityHint={onLongPress && 'Hold for more'}
      state={state}
      onPress={onPress}
      onLongPress={onLongPress}
      delayLongPress={HOLD_MS}
      end={
        <View style={styles.end}>
          <Age at={thread.updated_at} style={styles.age} />
          <View style={[styles.unread, unread && { backgroundColor: c['color-accent'] }]} />
        </View>
      }
    >
      <View style={styles.line}>
        {thread.pinned_at && <Icon name="pin" size={12} color={c['color-faint']} />}
        <Txt variant={unread ? 'strong' : 'body'} numberOfLines={titleLines} style={styles.text}>
          {title}
        </Txt>
      </View>
      {reason && <Reason reason={reason} />}
      <Facts thread={thread} projectKey={projectKey} withState={!reason} />
    </SessionPress>
  );
}

/** A fact that comes when the row is there already gets no second line, as that would move the rows below. */
function Reason({ reason: { kind, label, detail } }: { reason: WaitingReason }) {
  const { c } = useTheme();
  return (
    <Detail numberOfLines={useHeldBack(detail) ? 2 : 1}>
      <Txt variant="smallStrong" style={{ color: c[REASON_INK[kind]] }}>
        {label}
      </Txt>
      {detail && `  ${detail}`}
    </Detail>
  );
}

interface FactsProps {
  thread: Thread;
  projectKey?: string;
  withState: boolean;
}

/**
 * Where the session is in its work, and where it runs. A fact for which there is no room wraps onto a line that is out
 * of sight, and is not cut to a few letters.
 */
function Facts({ thread, projectKey, withState }: FactsProps) {
  const { c } = useTheme();
  const { fontScale } = useWindowDimensions();
  const { id, provider, account, branch } = thread;
  const { data: machines } = useQuery(machinesQuery);
  const machine = machines?.find((each) => each.id === thread.machine_id);
  const badge = accountBadge(machine, provider, account);
  const plan = rowPlan(thread);
  const state = withState && tellsState(thread);
  const agent = sessionAgentLabel(thread);
  const login = sessionAccountLabel(thread, machine);
  return (
    <View style={[styles.facts, { height: FACTS_HEIGHT * fontScale }]}>
      {(plan || state) && (
        <View style={[styles.line, styles.whole]}>
          {plan && <PlanCount testID={`session-plan-${id}`} count={plan.count} done={plan.done} />}
          {state && (
            <Txt variant="caption" numberOfLines={1} style={[styles.text, { color: c[stateInk(thread)] }]}>
              {sessionWhere(thread, plan !== null)}
            </Txt>
          )}
        </View>
      )}
      {badge && (
        <View accessible testID={`session-account-${id}`} accessibilityLabel={`On ${badge.name}`}>
          <AgentMark provider={provider} initials={badge.initials} size={18} />
        </View>
      )}
      <Line variant="caption" tone="muted" text={projectKey} />
      <View style={[styles.facts, styles.rest]}>
        {branch ? (
          <>
            <Txt variant="monoSmall" tone="faint" numberOfLines={1} style={styles.branch}>
              {branch}
            </Txt>
            <Line variant="caption" tone="faint" text={!badge && agent} />
          </>
        ) : (
          <Caption numberOfLines={1} style={styles.text}>
            {dotted(agent, login)}
          </Caption>
        )}
      </View>
    </View>
  );
}

/** Whether the row names the state. A session that is simply done needs no word for it, nor does any in the archive. */
const tellsState = ({ state, background_jobs, todos }: Thread) =>
  state === 'waiting' ||
  state === 'failed' ||
  state === 'offline' ||
  LIVE_STATES.has(state) ||
  (state !== 'archived' && (background_jobs > 0 || (todos?.total ?? 0) > 0));

function stateInk({ state, background_jobs }: Thread) {
  if (state === 'waiting' || state === 'failed') return STATE_INK[state];
  return state === 'working' || background_jobs > 0 ? 'color-accent-ink' : 'color-muted';
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6, overflow: 'hidden' },
  facts: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'flex-start',
    columnGap: 6,
    rowGap: FACTS_HEIGHT,
    overflow: 'hidden',
  },
  // The least width in which one branch can be told from another.
  rest: { flexBasis: 72, flexGrow: 1, maxHeight: '100%' },
  text: { flexShrink: 1 },
  whole: { maxWidth: '100%' },
  // The line is as high as that of the facts before it.
  branch: { maxWidth: '100%', lineHeight: FACTS_HEIGHT },
  // Wide enough for most ages, so that the titles end at the same place.
  end: { alignItems: 'flex-end', gap: SPACE.xs, minWidth: 28 },
  age: { lineHeight: 22, fontVariant: ['tabular-nums'] },
  unread: { width: 8, height: 8, borderRadius: 4 },
});
