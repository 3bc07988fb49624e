import { StyleSheet, View } from 'react-native';

import { stepShown, titleShown, VIEW_LABELS } from '@/data/calendar/views';
import { Chip } from '@/ui/components/keys/chip';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';
import { Segmented } from '@/ui/components/keys/segmented';
import { LargeTitle } from '@/ui/components/pages/large-title';
import { Wrap } from '@/ui/components/pages/wrap';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { Txt } from '@/ui/components/text/txt';
import { useSheets } from '@/ui/hooks/use-sheets';
import { SPACE } from '@/ui/theme/tokens';

import { openEventForm, openTimeOffForm } from '../calendar-links';

const SEGMENTS = (['agenda', 'day', 'week'] as const).map((id) => ({ id, label: VIEW_LABELS[id] }));
export type PhoneView = (typeof SEGMENTS)[number]['id'];

export interface CalendarHeadProps {
  view: PhoneView;
  day: string;
  today: string;
  onView: (view: PhoneView) => void;
  onDay: (day: string) => void;
}

function stepTitle(view: PhoneView, day: string, today: string) {
  if (view !== 'agenda') return titleShown(view, day, true);
  return day === today ? 'The next 30 days' : `30 days from ${titleShown('day', day, true)}`;
}

export function CalendarHead({ view, day, today, onView, onDay }: CalendarHeadProps) {
  const step = (count: number) => onDay(stepShown(view, day, count, true));
  const [sheet, openSheet] = useSheets<'new'>();
  // Nobody has chosen today: a form that is found again tomorrow begins on the new day.
  const chosen = day === today ? undefined : day;
  const openForm = (kind: string) => openEventForm({ kind, day: chosen });
  const additions = [
    { id: 'event', icon: 'plus', label: 'Event', onPress: () => openForm('event') },
    { id: 'deadline', icon: 'milestone', label: 'Deadline', onPress: () => openForm('deadline') },
    { id: 'off', icon: 'sun', label: 'Time off', onPress: () => openTimeOffForm(chosen) },
  ] as const;
  // In the views by the hour the head is small, as the hours need the room.
  const small = view !== 'agenda';
  return (
    <>
      <LargeTitle
        title="Calendar"
        subtitle={titleShown('month', day, true)}
        actions={
          <>
            {day !== today && <Chip testID="calendar-today" label="Today" onPress={() => onDay(today)} />}
            {small && (
              <IconKey testID="calendar-new" icon="plus" label="New" size={36} onPress={() => openSheet('new')} />
            )}
          </>
        }
      />
      <View style={styles.head}>
        <Segmented testID="calendar-views" segments={SEGMENTS} value={view} onChange={onView} />
        <View style={styles.steps}>
          <IconKey testID="calendar-back" icon="back" label="Earlier" size={36} onPress={() => step(-1)} />
          <Txt variant="strong" numberOfLines={1} accessibilityRole="header" style={styles.title}>
            {stepTitle(view, day, today)}
          </Txt>
          <IconKey testID="calendar-forward" icon="forward" label="Later" size={36} onPress={() => step(1)} />
        </View>
        {!small && (
          <Wrap>
            {additions.map(({ id, ...key }) => (
              <Key key={id} testID={`calendar-new-${id}`} size="sm" {...key} />
            ))}
          </Wrap>
        )}
      </View>
      <ActionMenu {...sheet('new')} testID="calendar-additions" title="New" actions={additions} />
    </>
  );
}

const styles = StyleSheet.create({
  head: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingBottom: SPACE.sm },
  steps: { flexDirection: 'row', alignItems: 'center', marginHorizontal: -SPACE.sm },
  title: { flex: 1, textAlign: 'center' },
});
