/*
 * Shows one project as a header, a switch between four panes and the pane that is chosen. The
 * screen holds the chosen pane and the state of the milestone sheet. The panes get the shared
 * `top` element to draw inside their own scrolling area, so the switch scrolls away with the
 * content. Both ways of starting a new milestone, the header key and the empty list, open the same
 * sheet.
 */
import { useState } from 'react';

import { useProject } from '@/data/projects/use-project';
import { go } from '@/shell/go';
import { Segmented } from '@/ui/components/keys/segmented';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { useSheets } from '@/ui/hooks/use-sheets';
import { BarKey } from '@/work/bar-key';
import { DesignsPane } from '@/work/designs/designs-pane';
import { IssuesPane } from '@/work/issues/issues-pane';
import { NewIssueKeys } from '@/work/issues/new-issue-keys';
import { MilestoneSheet } from '@/work/milestones/milestone-sheet';
import { MilestonesPane } from '@/work/milestones/milestones-pane';

import { PullsPane } from './pulls-pane';
import { QuickRow } from './quick-row';

/**
 * `as const` keeps the ids as literals, from which `PaneId` is derived. A new entry here gets a
 * segment at once, but it also needs its own branch in the render below, which the compiler does
 * not ask for.
 */
const PANES = [
  { id: 'issues', label: 'Issues' },
  { id: 'milestones', label: 'Milestones' },
  { id: 'pulls', label: 'Pull requests' },
  { id: 'designs', label: 'Designs' },
] as const;

type PaneId = (typeof PANES)[number]['id'];

/** The home of one project. Only the pane on show is built, and it starts afresh each time. */
export function ProjectScreen({ projectId, initial }: { projectId: string; initial: PaneId }) {
  const project = useProject(projectId);
  // `initial` counts only on the first render; a later change of the prop does not switch the
  // pane.
  const [pane, setPane] = useState(initial);
  const [sheet, openSheet] = useSheets<'milestone'>();
  const newMilestone = () => openSheet('milestone');

  // The top of the page. Each pane draws it as the first thing that scrolls.
  const top = (
    <>
      <QuickRow projectId={projectId} />
      <Segmented segments={PANES} value={pane} onChange={setPane} />
    </>
  );

  // The title and key have fallbacks because the project may not be there yet. The milestone sheet
  // stands outside the panes, so switching panes does not unmount it. It gets no `milestone`, so
  // it always makes a new one, and then the screen goes to it.
  return (
    <Screen>
      <ScreenHeader
        title={project?.name ?? 'Project'}
        subtitle={project?.key}
        keys={
          <>
            {pane === 'issues' && <NewIssueKeys projectId={projectId} />}
            {pane === 'milestones' && (
              <BarKey testID="new-milestone" icon="plus" label="New milestone" kind="primary" onPress={newMilestone} />
            )}
          </>
        }
      />
      {pane === 'issues' && <IssuesPane projectId={projectId} top={top} />}
      {pane === 'milestones' && <MilestonesPane projectId={projectId} top={top} onNew={newMilestone} />}
      {pane === 'pulls' && <PullsPane projectId={projectId} projectKey={project?.key} top={top} />}
      {pane === 'designs' && <DesignsPane projectId={projectId} top={top} />}
      <MilestoneSheet
        {...sheet('milestone')}
        projectId={projectId}
        onCreated={({ id }) => go.milestone(projectId, id)}
      />
    </Screen>
  );
}
