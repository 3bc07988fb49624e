/*
 * Shows the company's report as one list: totals, a card of team rows, then the projects. Two
 * queries run in order: the first tells whether this person may view reports, and only a yes
 * enables the second, which fetches the report for the chosen range. `reportItems` turns the
 * report into list items and `draw` turns each item into its block. Either a plain no or a 403
 * from the hub swaps the list for the refusal.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { meQuery } from '@/core/hub/people/queries';
import { mayViewReports } from '@/data/reports/access';
import { reportOverviewQuery } from '@/data/reports/queries';
import type { ReportRangeKey } from '@/data/reports/ranges';
import { DEFAULT_REPORT_RANGE, REPORT_RANGES } from '@/data/reports/ranges';
import type { ReportOverview } from '@/data/reports/records';
import { cutoffWords } from '@/data/reports/words';
import { counted } from '@/lib/counted';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { withStates } from '@/ui/components/feedback/query-states';
import type { CardPlace } from '@/ui/components/lists/card-cell';
import { inCard } from '@/ui/components/lists/card-cell';
import { RowList } from '@/ui/components/lists/row-list';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Caption } from '@/ui/components/text/txt';

import { FigureGrid } from './figure-grid';
import { isForOwners, ProjectShares, RangeChips, Refusal, ShippedCard, useReportAsk } from './report-blocks';
import type { ReportTeamRow } from './summaries';
import { peopleCount, peopleSummary, reportFigures } from './summaries';
import { TeamRow } from './team-row';

/**
 * The totals and the projects carry the whole report, as they are single blocks. A person's item
 * carries just its row and its place in the card.
 */
type ReportItem =
  | { kind: 'totals' | 'projects'; key: string; report: ReportOverview }
  | ({ kind: 'person'; key: string; row: ReportTeamRow } & CardPlace);

function reportItems(report: ReportOverview): ReportItem[] {
  // Without sessions the people are left out even if the report names some, because `Totals` then
  // draws an empty state where the "Team" header would be. Both tests have to stay the same.
  const team = report.work.sessions === 0 ? [] : peopleSummary(report.people);
  // The totals block ends with the "Team" header, so the person rows must follow it directly.
  return [
    { kind: 'totals', key: 'totals', report },
    ...inCard(team.map((row) => ({ kind: 'person' as const, key: row.id, row }))),
    { kind: 'projects', key: 'projects', report },
  ];
}

/** The company's work in a range of time. */
export function ReportsScreen() {
  const [range, setRange] = useState(DEFAULT_REPORT_RANGE);
  // `allowed` has three states: undefined while unknown, then true or false. Only false refuses,
  // so the refusal does not flash up while the answer is on its way.
  const { data: allowed, error: unknownPerson, refetch: askWho } = useQuery({ ...meQuery, select: mayViewReports });
  const ask = useReportAsk(range);
  // The strict comparison keeps the report from being fetched while `allowed` is still undefined.
  const { data, error, isFetching, refetch } = useQuery({ ...reportOverviewQuery(ask), enabled: allowed === true });
  // Until permission is known, the list shows the error of the first query, and a pull repeats
  // that query. Calling the report's `refetch` at that point would send the request despite
  // `enabled` being false.
  return (
    <Screen>
      <ScreenHeader title="Reports" subtitle={REPORT_RANGES[range].label} />
      {allowed === false || isForOwners(error) ? (
        <Refusal />
      ) : (
        <RowList
          testID="report"
          header={
            <PageBlocks>
              <RangeChips selected={range} onSelect={setRange} />
            </PageBlocks>
          }
          items={withStates({ data, error: allowed ? error : unknownPerson }, reportItems)}
          draw={(item) => draw(item, range)}
          refreshing={isFetching && data !== undefined}
          onRefresh={allowed ? refetch : askWho}
        />
      )}
    </Screen>
  );
}

/**
 * The range goes along to the person rows so that a tap opens that person's report with the same
 * range.
 */
function draw(item: ReportItem, range: ReportRangeKey) {
  switch (item.kind) {
    case 'totals':
      return <Totals report={item.report} />;
    case 'person':
      return <TeamRow row={item.row} range={range} first={item.first} last={item.last} />;
    case 'projects':
      return <Projects report={item.report} />;
  }
}

function Totals({ report: { work, series, people } }: { report: ReportOverview }) {
  // Counts only people with working time, whereas the "Team" header counts everybody in the
  // report. With five people of whom two did nothing, the figure says 3 and the header 5.
  const active = people.filter((entry) => entry.work.working_seconds > 0).length;
  return (
    <PageBlocks>
      <FigureGrid figures={reportFigures(work, active)} />
      <ShippedCard work={work} series={series} />
      {work.sessions === 0 ? (
        <EmptyState
          icon="board"
          title="No sessions in this range"
          body="Each session's work shows here: time, projects, issues, commits and what the agents used."
        />
      ) : (
        <SectionHeader label="Team" count={people.length} />
      )}
    </PageBlocks>
  );
}

/**
 * The caption stays even when there are no sessions and the shares are gone. Its cutoff is read
 * from the report, so the words follow the value with which the hub answered.
 */
function Projects({ report: { work, projects, range } }: { report: ReportOverview }) {
  return (
    <PageBlocks>
      {work.sessions > 0 && (
        <ProjectShares
          projects={projects}
          hintOf={({ sessions, people }) => `${counted(sessions, 'session')} · ${peopleCount(people)}`}
        />
      )}
      <Caption>
        {"Active time counts a person's sessions while they or their agents work, with gaps over "}
        {cutoffWords(range.idle_cutoff_seconds)} left out. Price is at list price.
      </Caption>
    </PageBlocks>
  );
}
