/*
 * Shows the work of a project's Chief on one scrolling page. The outer component runs the query
 * and leaves waiting and failure to QueryState, which calls for the layout only once there is a
 * record to show. The layout keeps no state of its own, so a refreshed record is all it takes to
 * change the page. Lanes bring their own actions, issues open on a press, and decisions are there
 * to be read only.
 */
import { useQuery } from '@tanstack/react-query';

import { projectChiefWorkQuery } from '@/data/chief/queries';
import type { ChiefWork } from '@/data/chief/records';
import { CHIEF_SCREEN } from '@/data/chief/work-words';
import { go } from '@/shell/go';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { QueryState } from '@/ui/components/feedback/query-states';
import { FactsCard } from '@/ui/components/lists/facts-card';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowSection } from '@/ui/components/lists/row-section';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { LaneRow } from './lane-row';

/**
 * The section's count still tells the whole number: with 12 decisions the heading gets 12 and five
 * rows follow, the first five in the order the record has them.
 */
const DECISIONS_SHOWN = 5;

export function ChiefWorkScreen({ projectId }: { projectId: string }) {
  // Out of focus the screen stops listening to the query, so a change in the cache does not render
  // it again behind another screen.
  const work = useQuery({ ...projectChiefWorkQuery(projectId), subscribed: useFocused() });
  return (
    <Screen testID="chief-work">
      <ScreenHeader title={CHIEF_SCREEN.work} />
      <ScrollPage>
        <QueryState query={work} rows={4} gone={(why) => <EmptyState icon="chat" title="No work to show" body={why} />}>
          {(known) => <Work projectId={projectId} work={known} />}
        </QueryState>
      </ScrollPage>
    </Screen>
  );
}

function Work({ projectId, work: { lanes, brief, decisions, issues } }: { projectId: string; work: ChiefWork }) {
  // The brief or a part of it may be missing, so each value falls back to an empty text and blank
  // ones are dropped. With goals "Ship it" and running work of spaces only, one fact is left; with
  // none left, the heading goes too.
  const briefed = [
    { label: CHIEF_SCREEN.goals, value: brief?.goals ?? '' },
    { label: CHIEF_SCREEN.runningWork, value: brief?.running_work ?? '' },
    { label: CHIEF_SCREEN.openQuestions, value: brief?.open_questions ?? '' },
  ].filter(({ value }) => value.trim() !== '');
  return (
    <>
      <RowSection label={CHIEF_SCREEN.lanes} count={lanes.length} none={CHIEF_SCREEN.noLanes}>
        {lanes.map((lane) => (
          <LaneRow key={lane.thread_id} projectId={projectId} lane={lane} />
        ))}
      </RowSection>
      {briefed.length > 0 && (
        <>
          <SectionHeader label={CHIEF_SCREEN.brief} />
          <FactsCard facts={briefed} />
        </>
      )}
      <RowSection label={CHIEF_SCREEN.decisions} count={decisions.length}>
        {decisions.slice(0, DECISIONS_SHOWN).map(({ id, title, short_id }) => (
          <ListRow key={id} title={title} titleLines={3} subtitle={short_id} />
        ))}
      </RowSection>
      <RowSection label={CHIEF_SCREEN.issues} count={issues.length}>
        {issues.map((issue) => (
          <ListRow
            key={issue.id}
            testID={`work-issue-${issue.ref}`}
            title={issue.title}
            titleLines={2}
            subtitle={issue.ref}
            chevron
            onPress={() => go.issue(projectId, issue.id)}
          />
        ))}
      </RowSection>
    </>
  );
}
