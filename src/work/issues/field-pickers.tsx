// What each field of an issue offers to pick from, and the change that a pick makes.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { PersonFace } from '@/common/people/person-face';
import { useAgentLooks } from '@/common/people/use-agent-looks';
import type { Member } from '@/core/hub/people/records';
import type { IssueFieldValues } from '@/data/issues/issue-edits';
import { toggledLabels } from '@/data/issues/issue-edits';
import { assignableMilestoneOptions } from '@/data/issues/milestones';
import type { IssueChange, IssuePriority, IssueState, Label, MilestoneRecord } from '@/data/issues/records';
import { ISSUE_PRIORITIES, ISSUE_STATES, PRIORITY_LABELS, STATE_LABELS } from '@/data/issues/words';
import { Avatar } from '@/ui/components/avatar';
import { WELL } from '@/ui/components/list-row';
import type { PickOption } from '@/ui/components/picker-sheet';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { assigneeOptions, NO_MILESTONE, NOBODY, peopleText } from './field-words';
import { IssueStateMark, LabelDot, PriorityMark } from './issue-marks';

export type IssueField = 'state' | 'priority' | 'assignee' | 'labels' | 'milestone';

/** The lists in which ids are looked up. Each is missing until it has arrived. */
export interface IssueLookups {
  members?: Member[];
  labels?: Label[];
  milestones?: MilestoneRecord[];
}

interface FieldPicker {
  options: PickOption[];
  selected: string[];
  changeOf: (id: string) => IssueChange;
}

export function fieldPicker(field: IssueField, values: IssueFieldValues, lookups: IssueLookups): FieldPicker {
  const { members, labels = [], milestones } = lookups;
  switch (field) {
    case 'state':
      return {
        options: ISSUE_STATES.map((state) => ({ id: state, label: STATE_LABELS[state], leading: stateLeading(state) })),
        selected: [values.state],
        changeOf: (id) => ({ state: id as IssueState }),
      };
    case 'priority':
      return {
        options: priorityOptions(),
        selected: [values.priority],
        changeOf: (id) => ({ priority: id as IssuePriority }),
      };
    case 'assignee':
      return {
        options: [
          { id: '', label: NOBODY, icon: 'user' },
          ...assigneeOptions(members, values.assigneeId).map(({ value, label }) => ({
            id: value,
            label,
            leading: <AssigneeFace id={value} members={members} size={28} />,
          })),
        ],
        selected: [values.assigneeId ?? ''],
        changeOf: (id) => ({ assignee_id: id || null }),
      };
    case 'labels':
      return {
        options: labels.map((label) => ({
          id: label.id,
          label: label.name,
          leading: (
            <Well>
              <LabelDot label={label} />
            </Well>
          ),
        })),
        selected: values.labelIds,
        changeOf: (id) => ({ label_ids: toggledLabels(values.labelIds, id) }),
      };
    case 'milestone':
      return {
        options: [
          { value: '', label: NO_MILESTONE },
          ...assignableMilestoneOptions(milestones, values.milestoneId),
        ].map(({ value, label }) => ({ id: value, label, icon: 'milestone' })),
        selected: [values.milestoneId ?? ''],
        changeOf: (id) => ({ milestone_id: id || null }),
      };
  }
}

export const stateLeading = (state: IssueState, size = 20) => (
  <Well>
    <IssueStateMark state={state} size={size} />
  </Well>
);

export const priorityLeading = (priority: IssuePriority, size = 20) => (
  <Well>
    <PriorityMark priority={priority} size={size} />
  </Well>
);

export const priorityOptions = (): PickOption[] =>
  ISSUE_PRIORITIES.map((id) => ({ id, label: PRIORITY_LABELS[id], leading: priorityLeading(id) }));

export function AssigneeFace({ id, members, size }: { id: string; members: Member[] | undefined; size: number }) {
  const looks = useAgentLooks();
  const member = members?.find((one) => one.id === id);
  return (
    <View style={styles.well}>
      {member ? (
        <PersonFace member={member} looks={looks} size={size} />
      ) : (
        <Avatar name={peopleText(members, id)} seed={id} size={size} />
      )}
    </View>
  );
}

/** The square at the left of a row, for something other than an icon. */
export function Well({ children }: { children: ReactNode }) {
  const { c } = useTheme();
  return <View style={[styles.well, { backgroundColor: c['color-fill'] }]}>{children}</View>;
}

const styles = StyleSheet.create({
  well: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    justifyContent: 'center',
    gap: SPACE.xxs,
    width: WELL,
    height: WELL,
    borderRadius: RADIUS.md,
  },
});
