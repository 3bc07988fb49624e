// What each field of an issue shows and offers to pick from, and the change that a pick makes.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { PersonFace } from '@/common/people/person-face';
import { useAgentLooks } from '@/common/people/use-agent-looks';
import type { Member } from '@/core/hub/people/records';
import type { IssueFieldValues } from '@/data/issues/issue-edits';
import { assignableMilestoneOptions } from '@/data/issues/milestones';
import type { IssueEdit, IssuePriority, IssueState, Label, MilestoneRecord } from '@/data/issues/records';
import { ISSUE_PRIORITIES, ISSUE_STATES, PRIORITY_LABELS, STATE_LABELS } from '@/data/issues/words';
import type { ListRowProps } from '@/ui/components/lists/list-row';
import { WELL } from '@/ui/components/lists/list-row';
import { Avatar } from '@/ui/components/marks/avatar';
import type { PickOption } from '@/ui/components/sheets/picker-sheet';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import {
  assigneeOptions,
  chosenLabels,
  labelsText,
  milestoneText,
  NO_MILESTONE,
  NOBODY,
  peopleText,
} from './field-words';
import { IssueStateMark, LabelDot, PriorityMark } from './issue-marks';

/**
 * `fieldLook` has one case for each of these. A new field needs a case there, and a place in the
 * default list of the card if it is to show without being asked for.
 */
export type IssueField = 'state' | 'priority' | 'assignee' | 'labels' | 'milestone';

/** The lists in which ids are looked up. Each is missing until it has arrived. */
export interface IssueLookups {
  members?: Member[];
  labels?: Label[];
  milestones?: MilestoneRecord[];
}

/** A field as its row shows it, and as its sheet offers it. */
interface FieldLook extends Pick<ListRowProps, 'title' | 'value' | 'icon' | 'leading'> {
  /**
   * A function, because the rows call `fieldLook` on each drawing and have no use for the options.
   * The list is built when a sheet needs it.
   */
  options: () => PickOption[];
  /**
   * Ids as they stand in `options`. A field that is not set has the id '' here, not an empty list,
   * so that "Nobody" or "None" is marked.
   */
  selected: string[];
  /**
   * Turns the id of a picked option into an edit of this one field. It changes nothing by itself.
   */
  changeOf: (id: string) => IssueEdit;
}

/**
 * The row and the sheet of a field both come from here, so they agree on its title and its current
 * value. It is a plain function without hooks, and may be called in a loop or under a condition.
 */
export function fieldLook(field: IssueField, values: IssueFieldValues, lookups: IssueLookups): FieldLook {
  // An unset assignee or milestone becomes '', the id of the option that clears the field.
  const { state, priority, assigneeId = '', labelIds, milestoneId = '' } = values;
  // `labels` falls back to an empty list for the options and dots. `members` and `milestones` stay
  // undefined until they arrive, so that the texts can tell "not here yet" from "not found".
  const { members, labels = [], milestones } = lookups;
  switch (field) {
    case 'state':
      return {
        title: 'State',
        value: STATE_LABELS[state],
        leading: stateLeading(state, 18),
        options: () => ISSUE_STATES.map((id) => ({ id, label: STATE_LABELS[id], leading: stateLeading(id) })),
        selected: [state],
        // The cast holds as long as the id is one of the options, which are made from
        // `ISSUE_STATES`.
        changeOf: (id) => ({ state: id as IssueState }),
      };
    case 'priority':
      return {
        title: 'Priority',
        value: PRIORITY_LABELS[priority],
        leading: priorityLeading(priority, 18),
        options: priorityOptions,
        selected: [priority],
        changeOf: (id) => ({ priority: id as IssuePriority }),
      };
    case 'assignee':
      return {
        title: 'Assignee',
        value: peopleText(members, assigneeId),
        icon: 'user',
        leading: assigneeId ? <AssigneeFace id={assigneeId} members={members} size={24} /> : undefined,
        // The current assignee is passed on, so that someone who has left the project is still in
        // the list and can be shown as selected.
        options: () => [
          { id: '', label: NOBODY, icon: 'user' },
          ...assigneeOptions(members, assigneeId).map(({ value, label }) => ({
            id: value,
            label,
            leading: <AssigneeFace id={value} members={members} size={28} />,
          })),
        ],
        selected: [assigneeId],
        // The option "Nobody" has the id '', which goes out as null. Undefined would not do: it
        // reads as a field that is not part of the edit.
        changeOf: (id) => ({ assignee_id: id || null }),
      };
    case 'labels': {
      // At most three dots are drawn in the square. An issue with five labels shows the first
      // three in the project's order, while the text names all five. Before the labels arrive
      // there are no dots, and the row has its icon alone.
      const dots = chosenLabels(labels, labelIds).slice(0, 3);
      return {
        title: 'Labels',
        value: labelsText(lookups.labels, labelIds),
        icon: 'tag',
        leading: dots.length > 0 ? labelLeading(dots, 7) : undefined,
        options: () => labels.map((label) => ({ id: label.id, label: label.name, leading: labelLeading([label]) })),
        selected: labelIds,
        // One label is switched, and the rest of the list is not sent. With `labelIds` of ['bug'],
        // picking "bug" gives `on: false`, and picking "charts" gives `on: true`.
        changeOf: (id) => ({ label: { id, on: !labelIds.includes(id) } }),
      };
    }
    case 'milestone':
      return {
        title: 'Milestone',
        value: milestoneText(milestones, milestoneId),
        icon: 'milestone',
        // The current milestone goes along with the list to `assignableMilestoneOptions`. The
        // option with the id '' is put in front, and picking it sends null.
        options: () =>
          [{ value: '', label: NO_MILESTONE }, ...assignableMilestoneOptions(milestones, milestoneId)].map(
            ({ value, label }) => ({ id: value, label, icon: 'milestone' }),
          ),
        selected: [milestoneId],
        changeOf: (id) => ({ milestone_id: id || null }),
      };
  }
}

export const stateLeading = (state: IssueState, size = 20) => (
  <Well>
    <IssueStateMark state={state} size={size} />
  </Well>
);

const priorityLeading = (priority: IssuePriority, size = 20) => (
  <Well>
    <PriorityMark priority={priority} size={size} />
  </Well>
);

const labelLeading = (labels: Label[], size?: number) => (
  <Well>
    {labels.map((label) => (
      <LabelDot key={label.id} label={label} size={size} />
    ))}
  </Well>
);

export const priorityOptions = (): PickOption[] =>
  ISSUE_PRIORITIES.map((id) => ({ id, label: PRIORITY_LABELS[id], leading: priorityLeading(id) }));

/**
 * A component and not a helper like the ones above, because it calls a hook. Without a matching
 * member, either since the list has not arrived or since the person has left, it draws an avatar
 * from the text and the id.
 */
function AssigneeFace({ id, members, size }: { id: string; members: Member[] | undefined; size: number }) {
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
function Well({ children }: { children: ReactNode }) {
  const { c } = useTheme();
  return <View style={[styles.well, { backgroundColor: c['color-fill'] }]}>{children}</View>;
}

/**
 * The square has the size `WELL` from the list row. What does not fit on one line in it wraps, and
 * the lines are centred.
 */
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
