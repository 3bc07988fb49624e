/*
 * Shows a total, a bar chart and a breakdown of what sessions used in a range of time. The choices
 * belong to the parent, and each control hands back a full set with one field changed. A scope or
 * breakdown that cannot be shown is replaced while drawing, and the parent's choices stay as they
 * were. Range and scope decide which report is fetched; metric and breakdown only change how that
 * report is drawn.
 */
import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { meQuery } from '@/core/hub/people/queries';
import { usageQuery } from '@/core/hub/usage/queries';
import type { UsageQuery, UsageReport } from '@/core/hub/usage/records';
import { COMPANY, useCan } from '@/data/access/queries';
import { canManageMembers } from '@/data/access/roles';
import type { UsageMetric } from '@/data/usage/figures';
import { tokensOf } from '@/data/usage/figures';
import { rangeOf, USAGE_RANGES } from '@/data/usage/ranges';
import { formatUsd } from '@/lib/cost-words';
import { grouped } from '@/lib/counted';
import { dotted } from '@/lib/dotted';
import { formatUsageTokens } from '@/lib/token-words';
import { viewerTimeZone } from '@/lib/viewer-time-zone';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Segmented } from '@/ui/components/keys/segmented';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { ShareRows } from '@/ui/components/marks/share-rows';
import { Surface } from '@/ui/components/pages/surface';
import { Aside, Caps, Caption, Detail, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { UsageBars } from './usage-bars';
import type { Breakdown } from './usage-chart';
import { barsOf, breakdownOf, rowsBy } from './usage-chart';

/**
 * Each id has to be a key of `USAGE_RANGES`, which gives the label, and is passed to `rangeOf` for
 * the times.
 */
export const PHONE_RANGES = ['7d', '30d', '90d'] as const;

const METRICS = [
  { id: 'cost', label: 'Cost' },
  { id: 'tokens', label: 'Tokens' },
] as const;

const SCOPES = [
  { id: 'mine', label: 'Mine' },
  { id: 'company', label: 'Company' },
] as const;

const BREAKDOWNS = [
  { id: 'models', label: 'Model' },
  { id: 'agents', label: 'Agent' },
  { id: 'devices', label: 'Device' },
] as const;

export interface UsageChoices {
  range: (typeof PHONE_RANGES)[number];
  metric: UsageMetric;
  /**
   * What was asked for, which may differ from what is shown: a viewer without the right to the
   * company's usage gets `mine`.
   */
  scope: UsageQuery['scope'];
  /**
   * May hold `devices` while the scope is `company`; the view then shows `models`.
   */
  by: Breakdown;
}

export const FIRST_CHOICES: UsageChoices = { range: '30d', metric: 'cost', scope: 'mine', by: 'models' };

/** What sessions have used in a range of time, and on what. */
export function UsageView({ choices, onChoose }: { choices: UsageChoices; onChoose: (all: UsageChoices) => void }) {
  const { range, metric } = choices;
  // Starts from the stored choices, not from the corrected `scope` and `by`. Someone who looks at
  // devices, goes to the company and picks another metric there still finds devices on coming back
  // to `mine`.
  const choose = (changed: Partial<UsageChoices>) => onChoose({ ...choices, ...changed });

  // Undefined until `meQuery` has answered.
  const { data: manager } = useQuery({ ...meQuery, select: ({ role }) => canManageMembers(role) });
  const maySeeCompany = useCan(COMPANY, manager)('usage.view_company');
  // The stored scope counts only with the right to it. As `scope` goes into the query, a stored
  // `company` is not asked for without that right.
  const scope = maySeeCompany ? choices.scope : 'mine';
  // Devices are offered for one's own usage only, so `company` leaves models and agents.
  const breakdowns = BREAKDOWNS.filter(({ id }) => id !== 'devices' || scope === 'mine');
  // Falls back when the stored breakdown is not on offer, so that the control's value is among its
  // segments and the card shows what the control says.
  const by = breakdowns.some(({ id }) => id === choices.by) ? choices.by : FIRST_CHOICES.by;
  // The range's times are part of the cache's key. If they followed the clock, each drawing would ask the hub anew.
  const query = useMemo(() => ({ ...rangeOf(range), scope, tz: viewerTimeZone() }), [range, scope]);
  // A new range or scope makes a new query. The metric is left out, so a switch between cost and
  // tokens draws from the report already at hand.
  const report = useQuery(usageQuery(query));

  return (
    <>
      <Segmented
        testID="usage-range"
        segments={PHONE_RANGES.map((id) => ({ id, label: USAGE_RANGES[id].label }))}
        value={range}
        onChange={(id) => choose({ range: id })}
      />
      <View style={styles.controls}>
        <View style={styles.control}>
          <Segmented
            testID="usage-metric"
            segments={METRICS}
            value={metric}
            onChange={(id) => choose({ metric: id })}
          />
        </View>
        {maySeeCompany && (
          <View style={styles.control}>
            <Segmented testID="usage-scope" segments={SCOPES} value={scope} onChange={(id) => choose({ scope: id })} />
          </View>
        )}
      </View>
      <QueryState query={report} rows={4}>
        {(data) => (
          <>
            <ChartCard report={data} range={range} metric={metric} />
            <SectionHeader label="Where it went" />
            <Segmented testID="usage-by" segments={breakdowns} value={by} onChange={(id) => choose({ by: id })} />
            <BreakdownCard rows={breakdownOf(rowsBy(data, by), metric)} />
            <Caption>At list price, as the agents said. On a subscription it is a measure of use, not a bill.</Caption>
          </>
        )}
      </QueryState>
    </>
  );
}

/**
 * Tells what the large figure above it does not: the price when that figure is tokens, the tokens
 * when it is a price.
 */
function totalsLine({ totals }: UsageReport, metric: UsageMetric): string {
  const turns = `in ${grouped(totals.turns)} turns`;
  if (metric === 'tokens') return `${formatUsd(totals.cost_usd)} at list price ${turns}`;
  const saved = totals.cache_saving_usd;
  // The saving is named only above zero; otherwise `false` stands in its place in the call.
  return dotted(
    `${formatUsageTokens(tokensOf(totals))} tokens ${turns}`,
    saved > 0 && `the cache saved ${formatUsd(saved)}`,
  );
}

function ChartCard({ report, range, metric }: { report: UsageReport } & Pick<UsageChoices, 'range' | 'metric'>) {
  // The bars come from the report's series, but the total comes from its own `totals` and is not a
  // sum of the bars.
  const chart = barsOf(report, metric);
  return (
    <Surface gap={SPACE.md}>
      <View>
        <Caps>{`${metric === 'cost' ? 'API price' : 'Tokens'} · ${USAGE_RANGES[range].label}`}</Caps>
        <Txt testID="usage-total" variant="hero">
          {chart.total}
        </Txt>
        <Detail>{totalsLine(report, metric)}</Detail>
      </View>
      <UsageBars testID="usage-bars" chart={chart} />
    </Surface>
  );
}

/**
 * `breakdownOf` drops rows without any use, so a report whose rows are all 0 in this metric ends
 * in the words too, not in empty rows.
 */
const BreakdownCard = ({ rows }: { rows: ReturnType<typeof breakdownOf> }) => (
  <Surface gap={SPACE.md}>
    {rows.length > 0 ? <ShareRows testID="usage-breakdown" rows={rows} /> : <Aside>Nothing used in this range.</Aside>}
  </Surface>
);

/**
 * Each control takes an even share of the row. Where the scope is not offered, the metric has the
 * full width.
 */
const styles = StyleSheet.create({
  controls: { flexDirection: 'row', gap: SPACE.sm },
  control: { flex: 1 },
});
