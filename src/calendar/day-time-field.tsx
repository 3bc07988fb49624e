import { StyleSheet, View } from 'react-native';

import { atMinutes, clock, dayOf, weekdayAndDay } from '@/data/calendar/days';
import { askDate } from '@/platform/date-dialog';
import type { PressProps } from '@/ui/components/keys/press';
import { Press } from '@/ui/components/keys/press';
import { touchSlop } from '@/ui/components/keys/touch-slop';
import { Aside, Txt } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { HIT, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const VALUE_HEIGHT = 34;

type Unit = 'day' | 'time';

export interface DayTimeFieldProps {
  label: string;
  day: string;
  /** Such as "09:05". Without a time the field takes only a day. */
  time?: string;
  onDay: (day: string) => void;
  onTime?: (time: string) => void;
  testID: string;
}

/** A day and a time of day. Each opens the system's dialog. */
export function DayTimeField({ label, day, time, onDay, onTime, testID }: DayTimeFieldProps) {
  const [pick] = useOnce(async (unit: Unit) => {
    const [hours = 0, minutes = 0] = (time ?? '09:00').split(':').map(Number);
    const picked = await askDate(unit === 'day' ? 'date' : 'time', atMinutes(day, hours * 60 + minutes));
    if (!picked) return;
    if (unit === 'day') onDay(dayOf(picked));
    else onTime?.(clock(picked));
  });
  const value = (unit: Unit, text: string) => ({
    testID: `${testID}-${unit}`,
    text,
    accessibilityLabel: `${label} ${unit}, ${text}`,
    onPress: () => pick(unit),
  });
  return (
    <View style={styles.row}>
      <Aside style={styles.label}>{label}</Aside>
      <View style={styles.values}>
        <Value {...value('day', `${weekdayAndDay(day)} ${day.slice(0, 4)}`)} />
        {time !== undefined && <Value {...value('time', time)} />}
      </View>
    </View>
  );
}

function Value({ text, ...press }: PressProps & { text: string }) {
  const { c } = useTheme();
  return (
    <Press
      {...press}
      hitSlop={touchSlop(VALUE_HEIGHT)}
      style={[styles.value, { backgroundColor: c['color-fill-strong'], borderColor: c['color-border'] }]}
    >
      <Txt style={styles.figures}>{text}</Txt>
    </Press>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.sm,
    minHeight: HIT + 4,
    paddingHorizontal: SPACE.lg,
    paddingVertical: SPACE.xs,
  },
  label: { minWidth: 56 },
  values: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: SPACE.sm },
  value: {
    justifyContent: 'center',
    minHeight: VALUE_HEIGHT,
    paddingHorizontal: SPACE.md,
    borderRadius: RADIUS.md,
    borderWidth: StyleSheet.hairlineWidth,
  },
  figures: { fontVariant: ['tabular-nums'] },
});
