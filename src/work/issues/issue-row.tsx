/*
 * Draws one issue as a pressable row, with its state mark in front, its title and facts in the
 * middle, and priority and assignee at the end. The record carries only ids for labels and
 * assignee, so the row looks them up in the lists its caller hands over. The words found that way
 * go both into the drawing and into the one label that a screen reader speaks. The row fetches
 * nothing and keeps no state.
 */
import { StyleSheet, View } from 'react-native';

import { personName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import type { IssueRecord, Label } from '@/data/issues/records';
import { isOpenState, PRIORITY_LABELS, STATE_LABELS } from '@/data/issues/words';
import { spoken } from '@/lib/spoken';
import { RowPress } from '@/ui/components/lists/row-press';
import { Avatar } from '@/ui/components/marks/avatar';
import { Icon } from '@/ui/components/marks/icon';
import { Caption, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { chosenLabels } from './field-words';
import { IssueStateMark, LabelDot, PriorityMark } from './issue-marks';

const MARK = 16;
/**
 * The mark columns on both sides have this fixed height and centre their content in it, so a title
 * of two lines does not stretch them. The avatar has the same size and fills the height exactly.
 */
const FIRST_LINE = 22;
/**
 * Labels past this number are counted instead of drawn. With five labels three are drawn and the
 * caption reads +2, with exactly three there is no caption.
 */
const MOST_LABELS = 3;

/** Where the words of an issue's row start. */
export const ISSUE_INSET = SPACE.lg + MARK + SPACE.md;

export interface IssueRowProps {
  issue: IssueRecord;
  /** Stands before a short name that does not begin with it. */
  projectKey?: string;
  /** The labels of the project. Without them none is shown. */
  labels?: Label[];
  /** The members of the company. Without them no assignee is shown. */
  members?: Member[];
  onPress: () => void;
}

/** One issue, the same in every list. */
export function IssueRow({ issue, projectKey, labels, members, onPress }: IssueRowProps) {
  const { c } = useTheme();
  const { ref, title, state, priority, assignee_id } = issue;
  // Without an assignee id no name is looked up. The avatar tests `!!assignee`, because React
  // Native does not accept a bare string, even an empty one, directly inside a View.
  const assignee = assignee_id && personName(members, assignee_id);
  const own = chosenLabels(labels, issue.label_ids);
  // All names are spoken, also those that the drawn row folds into the count.
  const names = own.map(({ name }) => name);
  // State and priority are drawn as marks, so their words reach a screen reader only through this
  // label. The short name gets the project key in front only if it lacks it: with key AB, 12
  // becomes "AB · 12" and AB-12 stays as it is.
  return (
    <RowPress
      testID={`issue-${issue.id}`}
      onPress={onPress}
      accessibilityLabel={spoken(ref, title, STATE_LABELS[state], PRIORITY_LABELS[priority], assignee, ...names)}
      style={styles.row}
    >
      <View style={styles.marks}>
        <IssueStateMark state={state} size={MARK} />
      </View>
      <View style={styles.words}>
        <Txt
          variant={isOpenState(state) ? 'strong' : 'body'}
          tone={state === 'cancelled' ? 'muted' : 'text'}
          numberOfLines={2}
        >
          {title}
        </Txt>
        <View style={styles.facts}>
          <Txt variant="monoSmall" tone="faint">
            {projectKey && !ref.startsWith(projectKey) ? `${projectKey} · ${ref}` : ref}
          </Txt>
          {issue.read_only && <Icon name="lock" size={11} color={c['color-faint']} />}
          {own.slice(0, MOST_LABELS).map((label, place) => (
            // The place is the key, so that a row that is used again keeps its views.
            <View key={place} style={styles.label}>
              <LabelDot label={label} size={7} />
              <Txt variant="caption" tone="muted" numberOfLines={1} style={styles.name}>
                {label.name}
              </Txt>
            </View>
          ))}
          {own.length > MOST_LABELS && <Caption>{`+${own.length - MOST_LABELS}`}</Caption>}
        </View>
      </View>
      <View style={styles.marks}>
        {priority !== 'none' && <PriorityMark priority={priority} size={15} />}
        {!!assignee && <Avatar name={assignee} seed={assignee_id} size={FIRST_LINE} />}
      </View>
    </RowPress>
  );
}

/**
 * `words` takes the width that is left, so a long title wraps instead of pushing the last marks
 * out. `facts` wraps as well, and a label's name is cut at 120.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  marks: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, height: FIRST_LINE },
  words: { flex: 1, gap: SPACE.xxs },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: SPACE.sm },
  label: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  name: { maxWidth: 120 },
});
