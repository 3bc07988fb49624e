// How much of the context window and of the account's plan a session has used.
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { ResetKey } from '@/common/models/reset-key';
import { formatDateTime } from '@/core/hub/time-words';
import type { LimitsCard } from '@/core/hub/usage/records';
import { contextBreakdown, contextLevel } from '@/core/session/context-usage';
import { limitName } from '@/core/session/plan-limits';
import type { Thread } from '@/core/session/thread';
import { accountTitle } from '@/data/usage/limits-glance';
import { freshLine, resetsLine } from '@/data/usage/reset-words';
import { threadVitalsQuery } from '@/data/vitals/queries';
import { dotted } from '@/lib/dotted';
import { percent } from '@/lib/percent-words';
import { bytes } from '@/lib/size-words';
import { formatTokens } from '@/lib/token-words';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { ProgressBar } from '@/ui/components/marks/progress-bar';
import { Caption, Detail, Txt } from '@/ui/components/text/txt';
import { useNow } from '@/ui/hooks/use-now';
import { SPACE } from '@/ui/theme/tokens';

import { useMeters } from '../screen/use-meters';

/**
 * Keyed by the levels that `contextLevel` gives; a new level needs a colour here.
 */
const LEVEL_COLOURS = { calm: 'color-accent', warn: 'color-warning', full: 'color-danger' } as const;

export function MetersPanel({ thread, chief }: { thread: Thread; chief: boolean }) {
  // Each of the three can be missing on its own, so the sections below each handle their own gap.
  // A missing `limits` becomes an empty list, which leads to the "Not known yet" line.
  const { context, limits = [], card } = useMeters(thread);
  // Stays undefined without a context, and the section then shows words in place of a meter.
  const used = context && contextBreakdown(context);
  // The heading uses the account's name, or its agent when the name is empty.
  const account = card && accountTitle(card);
  // Those of the login's card are newer than those that the session last reported.
  const shownLimits = card?.limits.length ? card.limits : limits;
  // An empty result hides both the line and the key to use a reset. The exact words "None banked"
  // only turn the line faint; the key still shows.
  const resets = card && resetsLine(card);
  return (
    <>
      {chief && <DeviceUsageSection threadId={thread.id} archived={!!thread.archived_at} />}
      <SectionHeader label="Context" />
      {used ? (
        <Meter
          label={`${used.percent}% used`}
          aside={`${formatTokens(used.used)} of ${formatTokens(used.max)} tokens`}
          share={used.percent}
        />
      ) : (
        <Detail>Not known yet: the agent says after its next turn.</Detail>
      )}
      <SectionHeader label={dotted('Plan', account && (account.name || account.agent))} />
      {shownLimits.map((limit) => (
        <Meter
          key={`${limit.kind} ${limit.label}`}
          label={`${limitName(limit)} · ${Math.round(limit.percent)}%`}
          aside={limit.resets_at && `Resets ${formatDateTime(limit.resets_at)}`}
          share={limit.percent}
        />
      ))}
      {shownLimits.length === 0 && <Detail>{"Not known yet for this session's account."}</Detail>}
      {card && <Freshness card={card} />}
      {card && !!resets && (
        <>
          <Txt variant="small" tone={resets === 'None banked' ? 'faint' : 'text'}>{`Resets: ${resets}`}</Txt>
          <ResetKey account={card} />
        </>
      )}
    </>
  );
}

/**
 * `share` is a percentage, not a fraction. At 112 the bar is held at 100, while the colour is
 * still chosen from 112. A plan limit of 79.6 reads 80% in its label, but its bar and colour work
 * from 79.6.
 */
function Meter({ label, aside, share }: { label: string; aside?: string; share: number }) {
  return (
    <View style={styles.meter}>
      <View style={styles.words}>
        <Txt variant="smallStrong">{label}</Txt>
        <Caption>{aside}</Caption>
      </View>
      <ProgressBar label={label} percent={Math.min(share, 100)} ink={LEVEL_COLOURS[contextLevel(share)]} />
    </View>
  );
}

/**
 * The clock sits in a component of its own, so that its ticks redraw this one line and not the
 * whole panel.
 */
function Freshness({ card }: { card: LimitsCard }) {
  const now = useNow(1000);
  return <Caption testID="meters-fresh">{freshLine(card, now)}</Caption>;
}

function DeviceUsageSection({ threadId, archived }: { threadId: string; archived: boolean }) {
  // An archived session is not asked for new figures. Turning the query off does not clear what
  // the cache holds, which is why `archived` is tested again before the figures are drawn. A
  // reading with zero processes also counts as not reported.
  const { data } = useQuery({ ...threadVitalsQuery(threadId), enabled: !archived });
  return (
    <View testID="chief-usage-device">
      <SectionHeader label="Device" />
      {data?.reading && data.processes > 0 && !archived ? (
        <View style={styles.figures}>
          <Figure label="Processor" value={percent(data.cpu)} />
          <Figure label="Memory" value={bytes(data.rss)} />
          <Figure label="Programs" value={String(data.processes)} />
        </View>
      ) : (
        <Detail>The device has not reported yet.</Detail>
      )}
    </View>
  );
}

/**
 * Takes a value that is already worded, as each figure has its own unit.
 */
const Figure = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.figure}>
    <Txt variant="number">{value}</Txt>
    <Caption>{label}</Caption>
  </View>
);

/**
 * `words` may wrap, so on a narrow screen the text at the side moves below the label. `flex: 1` on
 * `figure` gives the three device figures equal widths.
 */
const styles = StyleSheet.create({
  meter: { gap: SPACE.xs + 2, paddingBottom: SPACE.xs },
  words: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    columnGap: SPACE.sm,
  },
  figures: { flexDirection: 'row', gap: SPACE.md },
  figure: { flex: 1 },
});
