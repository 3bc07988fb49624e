/*
 * Lists a project's milestones in an open and a closed section, under a `top` element supplied by
 * the screen. The query's result passes through `QueryState`, which gets the empty view and a
 * function for the loaded list; that function splits the list with `sectionsOf` and draws a card
 * of rows for each section. Pressing a row navigates to that milestone, and `onNew` is reached
 * from the empty view's key.
 */
import { useQuery } from '@tanstack/react-query';
import type { ReactElement } from 'react';

import { useToday } from '@/data/calendar/use-today';
import { isOpenMilestone, MILESTONE_STATE_LABELS } from '@/data/issues/milestones';
import { milestonesQuery } from '@/data/issues/queries';
import type { MilestoneRecord } from '@/data/issues/records';
import { go } from '@/shell/go';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Key } from '@/ui/components/keys/key';
import { RowCard } from '@/ui/components/lists/row-card';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';
import { PageSection } from '@/work/page-section';

import { MilestoneRow } from './milestone-row';

/**
 * Both filters use the same test, one negated, so a milestone lands in exactly one section and
 * keeps its order from the list. Empty sections are dropped: three open and no closed milestones
 * give a single section with a count of 3.
 */
const sectionsOf = (all: MilestoneRecord[]) =>
  [
    { label: MILESTONE_STATE_LABELS.open, milestones: all.filter(isOpenMilestone) },
    { label: MILESTONE_STATE_LABELS.closed, milestones: all.filter((one) => !isOpenMilestone(one)) },
  ].filter(({ milestones }) => milestones.length > 0);

export function MilestonesPane({ projectId, top, onNew }: { projectId: string; top: ReactElement; onNew: () => void }) {
  // The subscription follows the screen's focus, so query updates don't redraw the pane while it
  // is out of focus.
  const list = useQuery({ ...milestonesQuery(projectId), subscribed: useFocused() });
  // Read once here and passed down, so the rows of one render agree on the day.
  const today = useToday();
  return (
    <ScrollPage testID="milestones" onRefresh={list.refetch}>
      {top}
      <QueryState query={list} rows={3} empty={<NoMilestones onNew={onNew} />}>
        {(all) =>
          sectionsOf(all).map(({ label, milestones }) => (
            <PageSection key={label} label={label} count={milestones.length}>
              <RowCard inset={SPACE.lg}>
                {milestones.map((one) => (
                  <MilestoneRow
                    key={one.id}
                    milestone={one}
                    today={today}
                    onPress={() => go.milestone(projectId, one.id)}
                  />
                ))}
              </RowCard>
            </PageSection>
          ))
        }
      </QueryState>
    </ScrollPage>
  );
}

const NoMilestones = ({ onNew }: { onNew: () => void }) => (
  <EmptyState
    icon="milestone"
    title="No milestones yet"
    body="A milestone gathers issues towards a date, and shows how far they are."
    action={<Key icon="plus" label="New milestone" kind="primary" onPress={onNew} />}
  />
);
