// What the company's report and a person's have in common.
import { useMemo } from 'react';

import { hasStatus } from '@/core/hub/client/api-error';
import type { ReportRangeKey } from '@/data/reports/ranges';
import { REPORT_RANGES, reportAsk } from '@/data/reports/ranges';
import type { ReportBucket, ReportProjectEntry, ReportWork } from '@/data/reports/records';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { ChipRow } from '@/ui/components/keys/chip';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { ShareRows } from '@/ui/components/marks/share-rows';
import { Surface } from '@/ui/components/pages/surface';
import { Caps, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import type { ReportProjectRow } from './summaries';
import { projectsSummary, shippedText, workOpenBars, workOpenLine } from './summaries';
import { WorkOpenBars } from './work-open-bars';

/**
 * The order here is the order of the chips. Their labels are looked up in `REPORT_RANGES`, so a
 * range is offered by adding its key.
 */
export const PHONE_REPORT_RANGES: ReportRangeKey[] = ['week', 'last-week', '30d', '90d'];

/** The range's times are set when it is chosen, and stay: at midnight nobody loses the report that they are reading. */
export const useReportAsk = (range: ReportRangeKey) => useMemo(() => reportAsk({ range }), [range]);

/**
 * Only status 403 counts. Any other failure stays with the page's own error state, where it can be
 * tried again.
 */
export const isForOwners = (error: Error | null) => hasStatus(error, 403);

/**
 * Takes the place of the whole page, range chips included, because another range would be refused
 * as well.
 */
export const Refusal = () => (
  <EmptyState
    icon="lock"
    title="Reports are for owners"
    body="An owner can let you see them from the company's members on the web."
  />
);

/**
 * Holds no choice itself: the screen owns the range and passes it in with its setter.
 */
export const RangeChips = (chips: { selected: ReportRangeKey; onSelect: (range: ReportRangeKey) => void }) => (
  <ChipRow items={PHONE_REPORT_RANGES.map((id) => ({ id, label: REPORT_RANGES[id].label }))} {...chips} />
);

/**
 * The sentence covers the whole range, while the chart splits it into buckets. Both must come from
 * the same report to agree.
 */
export function ShippedCard({ work, series }: { work: ReportWork; series: readonly ReportBucket[] }) {
  return (
    <Surface kind="flat" gap={SPACE.sm}>
      <Caps>Shipped</Caps>
      <Txt variant="strong">{shippedText(work)}</Txt>
      <WorkOpenBars bars={workOpenBars(series)} line={workOpenLine(work)} />
    </Surface>
  );
}

interface ProjectSharesProps {
  projects: readonly ReportProjectEntry[];
  /**
   * The person's report names sessions here; the company's adds how many people took part.
   */
  hintOf: (row: ReportProjectRow) => string;
}

export function ProjectShares({ projects, hintOf }: ProjectSharesProps) {
  // `ShareRows` gets percentages, whereas the summary holds fractions: 0.75 becomes 75. The rows
  // arrive sorted, longest time first.
  const rows = projectsSummary(projects).map((row) => ({
    key: row.key,
    label: row.name,
    text: row.time,
    share: row.share * 100,
    hint: hintOf(row),
  }));
  return (
    <>
      <SectionHeader label="Projects" count={projects.length} />
      <Surface gap={SPACE.sm}>
        <ShareRows testID="report-projects" rows={rows} />
      </Surface>
    </>
  );
}
