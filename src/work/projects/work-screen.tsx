import { useQueries, useQuery, useQueryClient } from '@tanstack/react-query';
import { memo, useState } from 'react';

import { refreshKeys } from '@/core/hub/changes/use-change';
import { membersQuery } from '@/core/hub/people/queries';
import { useMyId } from '@/core/hub/people/use-my-id';
import { projectsQuery } from '@/core/hub/projects/queries';
import type { Project } from '@/core/hub/projects/records';
import { queryKeys } from '@/core/hub/query-keys';
import { companyKeys } from '@/data/companies/queries';
import { filterFromSearch } from '@/data/issues/issue-search';
import { issuesQuery } from '@/data/issues/queries';
import { canOpen } from '@/data/projects/project-access';
import { useCanFile } from '@/data/projects/use-creatable-projects';
import { MINUTE_MS } from '@/lib/durations';
import { go } from '@/shell/go';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { withStates } from '@/ui/components/feedback/query-states';
import { Key } from '@/ui/components/keys/key';
import { CardRow } from '@/ui/components/lists/card-cell';
import { ListHeading } from '@/ui/components/lists/list-heading';
import { ListRow, TITLE_INSET } from '@/ui/components/lists/list-row';
import { RowList } from '@/ui/components/lists/row-list';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { useNow } from '@/ui/hooks/use-now';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useSettled } from '@/ui/hooks/use-settled';
import { IssueCell } from '@/work/issues/issue-cell';

import { CreateProjectSheet } from './create-project-sheet';
import { withPinsFirst } from './pins';
import { PROJECT_INSET, ProjectCard } from './project-card';
import { useProjectMenu } from './project-menu';
import type { ProjectItem, WorkItem } from './work-items';
import { activityLine, myIssues, workItems, workSubtitle } from './work-items';
import { WorkTitle } from './work-title';

const LOADING = { kind: 'query-loading', key: 'loading' } as const;

/** The person's projects with what is moving in them, their own issues, and the company's other projects. */
export function WorkScreen() {
  const client = useQueryClient();
  const subscribed = useFocused();
  const now = useNow(MINUTE_MS, subscribed);
  const [creating, setCreating] = useState(false);
  const [expanded, setExpanded] = useState(false);

  const { data: projects, error } = useQuery(projectsQuery);
  const { data: members } = useQuery(membersQuery);
  const userId = useMyId();
  const { open: openMenu, menu, pins } = useProjectMenu(projects);

  const own = withPinsFirst(projects?.filter(({ member }) => member) ?? [], pins);
  const reads = useQueries({ queries: own.map(({ id }) => issuesQuery(id, filterFromSearch({}))), subscribed });
  // Asked for after the issue lists, as the person's issues would push down the other projects.
  const canFile = useCanFile();
  const lists = reads.map(({ data }) => data);
  // What stands below the projects waits for all lists, as each would push it further down.
  const missing = reads.filter(({ isPending }) => isPending).length;
  const settled = useSettled(!!projects && missing === 0, !!projects, missing);
  const mine = settled ? myIssues(lists, userId) : [];
  const items = withStates({ data: projects, error }, (all) =>
    settled
      ? workItems({ own, lists, mine, expanded, others: all.filter(({ member }) => !member) })
      : [...workItems({ own, lists, mine, expanded, others: [] }), LOADING],
  );

  function draw(item: WorkItem) {
    switch (item.kind) {
      case 'project': {
        const { project, issues, first, last } = item;
        return (
          <OwnProject {...{ project, issues, first, last, now }} pinned={pins.includes(project.id)} onMenu={openMenu} />
        );
      }
      case 'no-projects':
        return <NoProjects onNew={() => setCreating(true)} />;
      case 'my-issues': {
        const foldKey = item.foldable && (
          <Key label={expanded ? 'Fewer' : 'Show all'} kind="quiet" size="sm" onPress={() => setExpanded(!expanded)} />
        );
        return <ListHeading label="My issues" count={item.count} action={foldKey} />;
      }
      case 'issue':
        return <IssueCell issue={item.issue} first={item.first} last={item.last} members={members} />;
      case 'other-projects':
        return <ListHeading label="Other projects" count={item.count} />;
      case 'other':
        return (
          <CardRow first={item.first} last={item.last} inset={TITLE_INSET}>
            <OtherProject project={item.project} />
          </CardRow>
        );
    }
  }

  const header = (
    <>
      <WorkTitle subtitle={workSubtitle(mine.length)} canFile={canFile} />
      <ListHeading
        label="Your projects"
        count={projects && own.length}
        action={
          <Key
            testID="new-project"
            icon="plus"
            label="New"
            accessibilityLabel="New project"
            kind="quiet"
            size="sm"
            onPress={() => setCreating(true)}
          />
        }
      />
    </>
  );

  return (
    <Screen>
      <ScreenHeader parent="/you" />
      <RowList
        testID="work"
        header={header}
        items={items}
        draw={draw}
        onRefresh={() => refreshKeys(client, [queryKeys.projects, companyKeys.list, queryKeys.allIssues])}
      />
      {menu}
      <CreateProjectSheet open={creating} onClose={() => setCreating(false)} onCreated={({ id }) => go.project(id)} />
    </Screen>
  );
}

interface OwnProjectProps extends Omit<ProjectItem, 'kind' | 'key'> {
  now: number;
  pinned: boolean;
  onMenu: (project: Project) => void;
}

/**
 * The row's words come from all issues of its project. `memo` keeps them when only another project's issues have
 * changed.
 */
const OwnProject = memo(function OwnProject({ project, issues, first, last, now, pinned, onMenu }: OwnProjectProps) {
  return (
    <CardRow first={first} last={last} inset={PROJECT_INSET}>
      <ProjectCard
        project={project}
        open={issues?.length}
        activity={issues && activityLine(issues, now)}
        pinned={pinned}
        onPress={() => go.project(project.id)}
        onLongPress={() => onMenu(project)}
      />
    </CardRow>
  );
});

function OtherProject({ project }: { project: Project }) {
  const { id, name, key } = project;
  const row = { testID: `project-${id}`, title: name };
  return canOpen(project) ? (
    <ListRow {...row} subtitle={key} icon="layers" chevron onPress={() => go.project(id)} />
  ) : (
    <ListRow {...row} subtitle={`${key} · restricted: ask to be added`} icon="lock" />
  );
}

const NoProjects = ({ onNew }: { onNew: () => void }) => (
  <EmptyState
    icon="layers"
    title="No projects yet"
    body="Projects you are in show here with what is moving in them. Create one here or join one below."
    action={<Key icon="plus" label="New project" kind="primary" onPress={onNew} />}
  />
);
