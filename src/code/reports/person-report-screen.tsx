/*
 * Shows what one person did in a chosen range: name and address, figures, shipped work, then
 * projects, issues and sessions. The chosen range lives in state, becomes the ask of the query,
 * and the answer feeds every block below the range chips. A refusal by the hub replaces the whole
 * page, while other states of the query are left to `QueryState` below the chips, so another range
 * can still be picked. Names and figures come ready worded from helpers; the parts here only place
 * them.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { shortAgo } from '@/core/hub/time-words';
import { personReportQuery } from '@/data/reports/queries';
import { REPORT_RANGES, reportRangeKey } from '@/data/reports/ranges';
import type { PersonReport, ReportIssueEntry, ReportPerson, ReportSessionEntry } from '@/data/reports/records';
import { personName } from '@/data/reports/words';
import { formatUsd } from '@/lib/cost-words';
import { counted } from '@/lib/counted';
import { dotted } from '@/lib/dotted';
import { formatWorkTime } from '@/lib/duration-words';
import { go } from '@/shell/go';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { QueryState } from '@/ui/components/feedback/query-states';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowSection } from '@/ui/components/lists/row-section';
import { Avatar } from '@/ui/components/marks/avatar';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Detail, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { FigureGrid } from './figure-grid';
import { isForOwners, ProjectShares, RangeChips, Refusal, ShippedCard, useReportAsk } from './report-blocks';
import { reportFigures } from './summaries';

/**
 * Caps the rows only. With 57 sessions in all, the section's count says 57 above 20 rows.
 */
const MOST_SESSIONS = 20;

/** One person's work in a range of time. The hub decides who may read it. */
export function PersonReportScreen({ userId, askedRange }: { userId: string; askedRange?: string }) {
  // `askedRange` counts at the first render only; after that the chips own the range, and a
  // changed prop does not move it.
  const [range, setRange] = useState(reportRangeKey(askedRange));
  // The ask is kept for as long as the range stays the same, so a new render does not ask for
  // slightly different times.
  const report = useQuery(personReportQuery(userId, useReportAsk(range)));
  // Undefined until a report is there. The title then falls back to "Report", the subtitle stays
  // away, and the first load does not show as a refresh.
  const person = report.data?.person;
  return (
    <Screen>
      <ScreenHeader
        title={(person && personName(person)) || 'Report'}
        subtitle={person && `${person.role} · ${REPORT_RANGES[range].label}`}
      />
      {isForOwners(report.error) ? (
        <Refusal />
      ) : (
        <ScrollPage testID="person-report" refreshing={report.isFetching && !!person} onRefresh={report.refetch}>
          <RangeChips selected={range} onSelect={setRange} />
          <QueryState query={report} rows={5}>
            {(data) => (
              <>
                <Person person={data.person} />
                <FigureGrid figures={reportFigures(data.work)} />
                <ShippedCard work={data.work} series={data.series} />
                <WorkedOn report={data} />
              </>
            )}
          </QueryState>
        </ScrollPage>
      )}
    </Screen>
  );
}

/**
 * The id seeds the avatar rather than the name, so two people of the same name still pass
 * different seeds.
 */
function Person({ person }: { person: ReportPerson }) {
  const name = personName(person);
  return (
    <View style={styles.person}>
      <Avatar name={name} seed={person.id} size={44} />
      <View style={styles.names}>
        <Txt variant="title" numberOfLines={1}>
          {name}
        </Txt>
        <Detail numberOfLines={1}>{person.email}</Detail>
      </View>
    </View>
  );
}

/**
 * Sessions decide whether there is anything to list: with none, one empty state stands in for all
 * three sections. Otherwise the sessions keep the order in which the report brings them, as
 * nothing is sorted here before the cut.
 */
function WorkedOn({ report: { person, work, projects, issues, sessions, sessions_total } }: { report: PersonReport }) {
  if (work.sessions === 0) {
    return (
      <EmptyState
        icon="board"
        title={`${personName(person)} had no sessions in this range`}
        body="Choose a longer range to see earlier work."
      />
    );
  }
  // `sessions_total` is preferred for the count, since the list may be shorter than the total;
  // where it is null or undefined, the length of the list serves.
  return (
    <>
      <ProjectShares projects={projects} hintOf={(row) => counted(row.sessions, 'session')} />
      <RowSection label="Issues worked on" count={issues.length}>
        {issues.map((entry, at) => (
          <IssueRow key={at} entry={entry} />
        ))}
      </RowSection>
      <RowSection label="Busiest sessions" count={sessions_total ?? sessions.length}>
        {sessions.slice(0, MOST_SESSIONS).map((session, at) => (
          <SessionRow key={at} session={session} />
        ))}
      </RowSection>
    </>
  );
}

/**
 * An empty title is how a restricted issue shows itself here. The row has no press handler, so no
 * issue opens from this list.
 */
const IssueRow = ({ entry: { issue, sessions, active_seconds } }: { entry: ReportIssueEntry }) => (
  <ListRow
    title={issue.title || 'Restricted issue'}
    titleLines={2}
    subtitle={dotted(issue.ref, counted(sessions, 'session'))}
    value={formatWorkTime(active_seconds)}
  />
);

/**
 * An empty title marks a session that the reader may not open: it gets the placeholder, and loses
 * both the chevron and the press handler. These conditions must change together, or a row would
 * promise a page that it does not open.
 */
function SessionRow({ session }: { session: ReportSessionEntry }) {
  // The model is named if there is one, and the provider only in its place.
  const { id, title, project, model, provider, work, last_active } = session;
  const cost = formatUsd(work.usage.cost_usd);
  return (
    <ListRow
      testID={`report-session-${id}`}
      title={title || 'Restricted session'}
      titleLines={2}
      subtitle={dotted(project?.key, model || provider, cost, last_active && shortAgo(last_active))}
      value={formatWorkTime(work.working_seconds)}
      chevron={title !== ''}
      onPress={title === '' ? undefined : () => go.session(id)}
    />
  );
}

const styles = StyleSheet.create({
  person: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md },
  names: { flex: 1 },
});
