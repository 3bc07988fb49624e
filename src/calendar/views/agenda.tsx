import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import type { CalendarItem } from '@/data/calendar/items';
import { useIslandSpace } from '@/shell/tabs/island';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import type { Read } from '@/ui/components/feedback/query-states';
import { withStates } from '@/ui/components/feedback/query-states';
import { ListHeading } from '@/ui/components/lists/list-heading';
import { RowList } from '@/ui/components/lists/row-list';
import { RowPress } from '@/ui/components/lists/row-press';
import { Icon } from '@/ui/components/marks/icon';
import { Aside, Txt } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { AgendaDay } from './agenda-days';
import { itemLine } from './agenda-days';
import { toneColour } from './tones';

type AgendaRow = { key: string; day: string } & ({ kind: 'day'; title: string } | { kind: 'item'; item: CalendarItem });

const agendaRows = (days: AgendaDay[]) =>
  days.flatMap(({ day, title, items }): AgendaRow[] => [
    { kind: 'day', key: day, day, title },
    ...items.map((item): AgendaRow => ({ kind: 'item', key: `${day}:${item.key}`, day, item })),
  ]);

export interface AgendaProps {
  days: Read<AgendaDay[]>;
  today: string;
  header: ReactElement;
  onOpen: (item: CalendarItem) => void;
  onRefresh: () => unknown;
}

export function Agenda({ days, today, header, onOpen, onRefresh }: AgendaProps) {
  const bottom = useIslandSpace();

  function draw(row: AgendaRow) {
    if (row.kind === 'item') return <ItemRow item={row.item} day={row.day} onOpen={onOpen} />;
    return <ListHeading label={row.title} tone={row.day === today ? 'accent' : 'faint'} />;
  }

  return (
    <RowList
      testID="calendar-agenda"
      header={header}
      items={withStates(days, agendaRows)}
      draw={draw}
      empty={
        <EmptyState
          icon="calendarDays"
          title="Nothing coming up"
          body="Add an event, a deadline or time off above, or type it in plain words."
        />
      }
      onRefresh={onRefresh}
      bottom={bottom}
    />
  );
}

function ItemRow({ item, day, onOpen }: { item: CalendarItem; day: string; onOpen: (item: CalendarItem) => void }) {
  const theme = useTheme();
  return (
    <RowPress testID={`calendar-item-${item.title}`} onPress={() => onOpen(item)} style={styles.row}>
      <View style={[styles.bar, { backgroundColor: toneColour(item.tone, theme) }]} />
      <View style={styles.words}>
        <Txt variant="strong" numberOfLines={1} style={item.done && styles.struck}>
          {item.title}
        </Txt>
        <Aside numberOfLines={1}>{itemLine(item, day)}</Aside>
      </View>
      {item.pending && <Icon name="alert" size={16} color={theme.c['color-warning']} />}
    </RowPress>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.md,
    paddingHorizontal: SPACE.lg,
    paddingVertical: SPACE.sm,
  },
  bar: { alignSelf: 'stretch', width: 3, borderRadius: RADIUS.pill },
  words: { flex: 1 },
  struck: { textDecorationLine: 'line-through' },
});
