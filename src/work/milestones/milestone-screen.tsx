/*
 * Shows one milestone on a card with its issues in sections below, and lets a person edit, close
 * or reopen it. The milestone and its issues are two separate queries, so either can arrive or
 * fail without the other. Labels and members are loaded for the issue rows only. Edit and menu
 * open as sheets through one useSheets, while closing and reopening go through a mutation whose
 * error appears under the card.
 */
import { useQuery } from '@tanstack/react-query';

import { membersQuery } from '@/core/hub/people/queries';
import { useUpdateMilestone } from '@/data/issues/changes';
import { isOpenMilestone } from '@/data/issues/milestones';
import { issuesQuery, labelsQuery, milestoneQuery } from '@/data/issues/queries';
import type { MilestoneRecord } from '@/data/issues/records';
import { useProject } from '@/data/projects/use-project';
import { go } from '@/shell/go';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Skeleton } from '@/ui/components/feedback/skeleton';
import { showToast } from '@/ui/components/feedback/toasts';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import type { MenuAction } from '@/ui/components/sheets/action-menu';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { useSheets } from '@/ui/hooks/use-sheets';
import { IssueSections } from '@/work/issues/issue-sections';

import { MilestoneCard } from './milestone-card';
import { MilestoneSheet } from './milestone-sheet';

const NEW_ISSUE = 'New issue in it';

/** One milestone above its issues. */
export function MilestoneScreen({ projectId, id }: { projectId: string; id: string }) {
  const subscribed = useFocused();
  // While the screen is not focused, neither this query nor that of the issues redraws it.
  const read = useQuery({ ...milestoneQuery(projectId, id), subscribed });
  // Asks for the issues by the milestone's id alone and sets no state, so the list does not have
  // to wait for the milestone itself.
  const issues = useQuery({ ...issuesQuery(projectId, { milestone_id: id }), subscribed });
  const project = useProject(projectId);
  const { data: labels } = useQuery(labelsQuery(projectId));
  const { data: members } = useQuery(membersQuery);
  const { data: milestone } = read;

  const [sheet, openSheet] = useSheets<'edit' | 'menu'>();
  // Both keys wait for the milestone. Without it the menu below would fall through to "Reopen
  // milestone", whatever the state really is.
  const opens = (name: 'edit' | 'menu') => ({ disabled: !milestone, onPress: () => openSheet(name) });
  // Used by the menu and by the empty list. It hands over the milestone's id along with the
  // project.
  const newIssue = () => go.newIssue(projectId, id);

  const update = useUpdateMilestone(projectId);
  // The toast comes after the awaited change, so it appears only on success. If the change fails,
  // the toast is skipped and `update.error` fills the notice in the header.
  const [setState] = useOnce(async (state: MilestoneRecord['state']) => {
    await update.mutateAsync({ id, changes: { state } });
    showToast(state === 'closed' ? 'Milestone closed' : 'Milestone reopened', 'success');
  });

  // The second entry is either close or reopen, depending on the state just read, so the menu
  // turns round once the milestone is read again with its new state.
  const actions: MenuAction[] = [
    { id: 'new-issue', label: NEW_ISSUE, icon: 'plus', onPress: newIssue },
    milestone && isOpenMilestone(milestone)
      ? {
          id: 'close',
          label: 'Close milestone',
          detail: 'Its issues stay as they are.',
          icon: 'checkCircle',
          // Only the state is sent, so name, description and date are not touched by closing.
          onPress: () => setState('closed'),
        }
      : { id: 'reopen', label: 'Reopen milestone', icon: 'reopen', onPress: () => setState('open') },
  ];

  // The header counts as known once the milestone's query is no longer pending, which includes a
  // failed one, so an error there does not hold back the issues. Refreshing reads the milestone
  // and its issues again, but not labels or members. The edit sheet is mounted only with a
  // milestone at hand, while the menu can do without a title.
  return (
    <Screen>
      <ScreenHeader
        title={milestone?.name ?? 'Milestone'}
        titleLines={5}
        subtitle={project && `${project.key} · milestone`}
        actions={
          <>
            <IconKey testID="edit-milestone" icon="pencil" label="Edit milestone" {...opens('edit')} />
            <IconKey testID="milestone-more" icon="more" label="More" {...opens('menu')} />
          </>
        }
      />
      <IssueSections
        issues={issues}
        labels={labels}
        members={members}
        headerKnown={!read.isPending}
        header={
          <PageBlocks>
            <QueryState query={read} loading={<Skeleton width="60%" height={22} />}>
              {(known) => <MilestoneCard milestone={known} />}
            </QueryState>
            <ErrorNotice error={update.error} />
          </PageBlocks>
        }
        empty={
          <EmptyState
            icon="issues"
            title="No issues in it yet"
            body="Pick this milestone on an issue, or make one here."
            action={<Key icon="plus" label={NEW_ISSUE} kind="primary" onPress={newIssue} />}
          />
        }
        onRefresh={() => [read.refetch(), issues.refetch()]}
      />
      {milestone && <MilestoneSheet {...sheet('edit')} projectId={projectId} milestone={milestone} />}
      <ActionMenu title={milestone?.name} {...sheet('menu')} actions={actions} />
    </Screen>
  );
}
