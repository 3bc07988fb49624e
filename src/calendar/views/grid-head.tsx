// What stands above the hours of the time grid.
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';

import { dayNumber, weekdayShort } from '@/data/calendar/days';
import type { CalendarItem } from '@/data/calendar/items';
import { Press } from '@/ui/components/keys/press';
import { Caption, Txt } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { itemSpoken } from './agenda-days';
import type { DayColumn } from './day-columns';
import { ON_TONE, toneColour } from './tones';

/** The column of the hours' labels. */
export const GUTTER = 48;
const PILL_HEIGHT = 24;

interface DayNamesProps {
  days: string[];
  today: string;
  /** Shows that the events of these days are still being read. Without a sign of that the days would look free. */
  loading: boolean;
}

export function DayNames({ days, today, loading }: DayNamesProps) {
  const { c } = useTheme();
  return (
    <View style={[styles.names, { borderColor: c['color-hairline'] }]}>
      {loading && <ActivityIndicator accessibilityLabel="Loading" color={c['color-accent']} style={styles.loading} />}
      {days.map((day) => (
        <View key={day} style={styles.name}>
          <Txt variant="caption" tone={day === today ? 'accent' : 'faint'}>
            {weekdayShort(day)}
          </Txt>
          <View style={[styles.number, day === today && { backgroundColor: c['color-accent'] }]}>
            <Txt variant="strong" tone={day === today ? 'onAccent' : 'text'}>
              {dayNumber(day)}
            </Txt>
          </View>
        </View>
      ))}
    </View>
  );
}

/** When many lie on one day the row scrolls by itself, so that the hours keep their room. */
export function AllDayRow({ columns, onOpen }: { columns: DayColumn[]; onOpen: (item: CalendarItem) => void }) {
  const theme = useTheme();
  return (
    <ScrollView
      style={[styles.allDay, { borderColor: theme.c['color-hairline'] }]}
      contentContainerStyle={styles.allDayRow}
    >
      <Caption style={styles.label}>All day</Caption>
      {columns.map(({ day, allDay }) => (
        <View key={day} style={styles.pills}>
          {allDay.map((item) => (
            <Press
              key={item.key}
              testID={`calendar-allday-${item.title}`}
              accessibilityLabel={itemSpoken(item, day)}
              scale={1}
              onPress={() => onOpen(item)}
              style={[styles.pill, { backgroundColor: toneColour(item.tone, theme) }, item.done && styles.done]}
            >
              <Txt variant="caption" numberOfLines={1} style={{ color: ON_TONE[theme.name] }}>
                {item.title}
              </Txt>
            </Press>
          ))}
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  names: {
    flexDirection: 'row',
    paddingLeft: GUTTER,
    paddingVertical: SPACE.xs,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  loading: { position: 'absolute', top: 0, bottom: 0, left: 0, width: GUTTER },
  name: { flex: 1, alignItems: 'center' },
  number: { alignItems: 'center', justifyContent: 'center', minWidth: 30, minHeight: 30, borderRadius: RADIUS.pill },
  allDay: { flexGrow: 0, maxHeight: 4 * PILL_HEIGHT, borderBottomWidth: StyleSheet.hairlineWidth },
  allDayRow: { flexDirection: 'row', paddingVertical: SPACE.xs },
  label: { width: GUTTER, paddingTop: SPACE.xs, paddingRight: SPACE.xs, textAlign: 'right' },
  pills: { flex: 1, gap: SPACE.xxs, paddingRight: SPACE.xxs },
  pill: { justifyContent: 'center', minHeight: PILL_HEIGHT, paddingHorizontal: 6, borderRadius: RADIUS.xs },
  done: { opacity: 0.5 },
});
