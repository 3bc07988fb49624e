/*
 * Shows a login's plan limits as rows with bars, with notes, the age of the reading and a key to
 * refresh. SheetLimits first asks whether the provider reports limits at all, and mounts Readings
 * only if it does, so no query is started for the others. Readings finds the login's card among
 * those of all devices and hands each limit to LimitRow, or has whyNoLimits explain the gap. One
 * `now` is passed to all the time texts, so they agree with each other.
 */
import type { UseQueryResult } from '@tanstack/react-query';
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { machinesQuery } from '@/core/hub/threads/queries';
import { updatedAgo } from '@/core/hub/time-words';
import { useRefreshLimits } from '@/core/hub/usage/changes';
import { usageLimitsQuery } from '@/core/hub/usage/queries';
import type { LimitsCard } from '@/core/hub/usage/records';
import type { PlanLimit } from '@/core/session/plan-limits';
import { barTone, cardNotes, reportsLimits, resetText, shortLimitName } from '@/data/models/limit-words';
import { agentName } from '@/data/models/providers';
import type { SessionLogin } from '@/data/usage/limits-cards';
import { sessionCard } from '@/data/usage/limits-cards';
import { clampPercent } from '@/data/usage/limits-glance';
import { errorText, toastError } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { Bar } from '@/ui/components/marks/bar';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useNow } from '@/ui/hooks/use-now';
import { useOnce } from '@/ui/hooks/use-once';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/**
 * Notes and limits share the text tones. The bar colours have no `muted`, because only the tone
 * from barTone looks them up.
 */
const TEXT_TONES = { ok: 'text', muted: 'muted', warn: 'warning', danger: 'danger' } as const;
const BAR_COLOURS = { ok: 'color-muted', warn: 'color-warning', danger: 'color-danger' } as const;

/** How much of its plan a login has used. */
export function SheetLimits(login: SessionLogin) {
  const { c } = useTheme();
  return (
    <View testID="sheet-limits" style={[styles.block, { backgroundColor: c['color-fill'] }]}>
      {reportsLimits(login.provider) ? (
        <Readings {...login} />
      ) : (
        <Txt variant="caption" tone="muted" style={styles.alone}>
          {agentName(login.provider)} does not report plan limits.
        </Txt>
      )}
    </View>
  );
}

function Readings(login: SessionLogin) {
  const limits = useQuery(usageLimitsQuery);
  const { data: machines } = useQuery(machinesQuery);
  const { mutateAsync } = useRefreshLimits();
  // The error is caught here, so the promise also resolves after a failed refresh and the failure
  // shows as a toast.
  const [refresh, refreshing] = useOnce(() => mutateAsync().catch(toastError));
  const now = useNow(10_000);
  const card = sessionCard(limits.data, machines, login);
  // The time of the last check comes first, and the time of the report stands in when there is
  // none. With neither, the caption is empty but keeps its place, so the Refresh key stays on the
  // right.
  const readAt = card?.checked_at ?? card?.reported_at;
  return (
    <>
      {card?.limits.length ? (
        card.limits.map((limit) => <LimitRow key={`${limit.kind} ${limit.label}`} limit={limit} now={now} />)
      ) : (
        <Txt testID="limits-said" variant="caption" tone="muted">
          {whyNoLimits(limits, card)}
        </Txt>
      )}
      {card &&
        cardNotes(card, now).map(({ tone, text }) => (
          <Txt key={text} variant="caption" tone={TEXT_TONES[tone]}>
            {text}
          </Txt>
        ))}
      <View style={styles.foot}>
        <Caption>{readAt ? `updated ${updatedAgo(readAt, now)}` : ''}</Caption>
        <Key
          testID="limits-refresh"
          label="Refresh"
          icon="refresh"
          kind="ghost"
          size="sm"
          busy={refreshing}
          onPress={() => refresh()}
        />
      </View>
    </>
  );
}

/**
 * Goes from the general to the particular. Data outranks an error: if a later fetch fails while
 * older data is held, the text speaks of the login and not of the failed load. An empty
 * `read_error` counts as none. No card at all means that nothing has been reported for this login
 * so far.
 */
function whyNoLimits({ data, error }: UseQueryResult<unknown>, card: LimitsCard | undefined) {
  if (!data) return error ? `Limits could not be loaded: ${errorText(error)}` : 'Reading limits…';
  if (card) return card.read_error || 'Not reported by this login.';
  return 'Not reported by this login yet. Its limits show once it has run a session on this device, or after Refresh.';
}

/**
 * The number, the bar and the spoken label use the clamped percent, while the tone is judged by
 * the raw one.
 */
function LimitRow({ limit, now }: { limit: PlanLimit; now: number }) {
  const { c } = useTheme();
  const name = shortLimitName(limit);
  const used = clampPercent(limit.percent);
  const tone = barTone(limit.percent);
  const reset = resetText(limit.resets_at, now);
  // Read out as one group with a single sentence, where the four parts alone would make little
  // sense. The tone is part of the bar's test ID, so a test can check it without comparing
  // colours.
  return (
    <View
      testID={`limit-${limit.kind}`}
      accessible
      role="group"
      accessibilityLabel={`${name}, ${used}% used, ${reset}`}
      style={styles.limit}
    >
      <Txt variant="caption" numberOfLines={1} style={styles.name}>
        {name}
      </Txt>
      <View style={styles.bar}>
        <Bar testID={`limit-${limit.kind}-${tone}`} percent={used} height={4} colour={c[BAR_COLOURS[tone]]} />
      </View>
      <Txt variant="caption" tone={TEXT_TONES[tone]} style={styles.used}>
        {used}%
      </Txt>
      <Txt variant="caption" tone="muted" style={styles.reset}>
        {reset}
      </Txt>
    </View>
  );
}

/**
 * The name and the reset text have fixed widths, so the bars of all rows begin at the same place.
 * Digits of equal width keep the percentages in line.
 */
const styles = StyleSheet.create({
  block: { gap: 6, paddingHorizontal: SPACE.md, paddingTop: SPACE.md, borderRadius: RADIUS.lg },
  alone: { paddingBottom: SPACE.md },
  limit: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  name: { width: 100 },
  bar: { flex: 1 },
  used: { minWidth: 32, textAlign: 'right', fontVariant: ['tabular-nums'] },
  reset: { width: 80, textAlign: 'right' },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: -6,
    marginRight: -SPACE.sm,
  },
});
