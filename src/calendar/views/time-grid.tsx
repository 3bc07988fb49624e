import { useLayoutEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { dayOf, minutesOfDay } from '@/data/calendar/days';
import type { CalendarItem } from '@/data/calendar/items';
import { twoDigits } from '@/lib/two-digits';
import { useIslandSpace } from '@/shell/tabs/island';
import { Press } from '@/ui/components/keys/press';
import { Caption, Txt, variants } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { itemSpoken } from './agenda-days';
import type { TimedBox } from './day-columns';
import { dayColumns, heightOf, HOUR_HEIGHT, slotTime } from './day-columns';
import { AllDayRow, DayNames, GUTTER } from './grid-head';
import { toneColour } from './tones';

const HOURS = Array.from({ length: 23 }, (_, before) => before + 1);
/** The grid opens just above seven in the morning. */
const OPENS_AT = { x: 0, y: 7 * HOUR_HEIGHT - SPACE.md };

export interface TimeGridProps {
  items: CalendarItem[];
  days: string[];
  now: number;
  loading: boolean;
  onOpen: (item: CalendarItem) => void;
  /** Free time was pressed. A press from a keyboard has no place, and so gives no time. */
  onNew: (day: string, time?: string) => void;
}

export function TimeGrid({ items, days, now, loading, onOpen, onNew }: TimeGridProps) {
  const { c } = useTheme();
  const paddingBottom = useIslandSpace();
  const columns = dayColumns(items, days);
  const today = dayOf(new Date(now));
  const nowLine = { top: heightOf(minutesOfDay(new Date(now))), backgroundColor: c['color-danger'] };

  // A browser ignores `contentOffset`, so the grid is scrolled there by hand.
  const scroller = useRef<ScrollView>(null);
  useLayoutEffect(() => void scroller.current?.scrollTo({ ...OPENS_AT, animated: false }), []);

  return (
    <View testID="calendar-grid" style={styles.grid}>
      <DayNames days={days} today={today} loading={loading} />
      {columns.some(({ allDay }) => allDay.length > 0) && <AllDayRow columns={columns} onOpen={onOpen} />}
      <ScrollView ref={scroller} contentOffset={OPENS_AT} contentContainerStyle={{ paddingBottom }} style={styles.grid}>
        <View style={styles.body}>
          <Hours />
          {columns.map(({ day, timed }) => (
            <View key={day} style={[styles.day, { borderColor: c['color-hairline'] }]}>
              <FreeTime day={day} onNew={onNew} />
              {timed.map((box) => (
                <Box key={box.item.key} box={box} day={day} onOpen={onOpen} />
              ))}
              {day === today && <View style={[styles.now, nowLine]} />}
            </View>
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

function Hours() {
  const { c } = useTheme();
  return (
    <View style={StyleSheet.absoluteFill}>
      {HOURS.map((hour) => (
        <View key={hour} style={[styles.hour, { top: hour * HOUR_HEIGHT, borderColor: c['color-hairline'] }]}>
          <Caption allowFontScaling={false} style={styles.hourLabel}>
            {`${twoDigits(hour)}:00`}
          </Caption>
        </View>
      ))}
    </View>
  );
}

/** Lies under the boxes of a day. */
function FreeTime({ day, onNew }: { day: string } & Pick<TimeGridProps, 'onNew'>) {
  const touched = useRef<string>(undefined);
  return (
    <Press
      testID={`calendar-col-${day}`}
      accessibilityLabel={`New event on ${day}`}
      scale={1}
      haptic="none"
      // In a browser only the start of a press says where it was.
      onPressIn={({ nativeEvent }) => {
        touched.current = Number.isFinite(nativeEvent?.locationY) ? slotTime(nativeEvent.locationY) : undefined;
      }}
      onPress={() => onNew(day, touched.current)}
      style={StyleSheet.absoluteFill}
    />
  );
}

function Box({ box, day, onOpen }: { box: TimedBox; day: string } & Pick<TimeGridProps, 'onOpen'>) {
  const theme = useTheme();
  const { item, top, column, columns } = box;
  const height = Math.max(18, box.height - 2);
  const lines = height > 40 ? 2 : 1;
  return (
    <Press
      testID={`calendar-event-${item.title}`}
      accessibilityLabel={itemSpoken(item, day)}
      scale={1}
      onPress={() => onOpen(item)}
      style={[
        styles.box,
        {
          top: top + 1,
          height,
          left: `${(100 * column) / columns}%`,
          width: `${100 / columns}%`,
          backgroundColor: theme.c['color-fill-strong'],
          borderColor: toneColour(item.tone, theme),
        },
      ]}
    >
      <Txt
        variant="caption"
        numberOfLines={lines}
        // The hours don't grow with the phone's font size, so the words may only take the room that there is.
        maxFontSizeMultiplier={Math.max(1, (height - 2) / (lines * variants.caption.lineHeight))}
      >
        {item.title}
      </Txt>
    </Press>
  );
}

const styles = StyleSheet.create({
  grid: { flex: 1 },
  body: { flexDirection: 'row', height: 24 * HOUR_HEIGHT, paddingLeft: GUTTER },
  hour: { position: 'absolute', left: GUTTER, right: 0, borderTopWidth: StyleSheet.hairlineWidth },
  hourLabel: { position: 'absolute', top: -8, left: -GUTTER, width: GUTTER - 6, textAlign: 'right' },
  day: { flex: 1, borderLeftWidth: StyleSheet.hairlineWidth },
  box: {
    position: 'absolute',
    paddingHorizontal: SPACE.xs,
    paddingTop: 1,
    borderLeftWidth: 3,
    borderRadius: RADIUS.xs,
    overflow: 'hidden',
  },
  now: { position: 'absolute', left: 0, right: 0, height: 2, pointerEvents: 'none' },
});
