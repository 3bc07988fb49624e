import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { displayName } from '@/core/hub/people/names';
import { membersQuery, meQuery } from '@/core/hub/people/queries';
import { addDays, dateOf, dayOf, ownZone } from '@/data/calendar/days';
import type { CalendarItem } from '@/data/calendar/items';
import { buildItems } from '@/data/calendar/items';
import { calendarRangeQuery } from '@/data/calendar/queries';
import { shownDays } from '@/data/calendar/views';
import { MINUTE_MS } from '@/lib/durations';
import { InsetError } from '@/ui/components/feedback/errors';
import { Screen } from '@/ui/components/pages/screen';
import { useNow } from '@/ui/hooks/use-now';
import { useFocused, useOnScreen } from '@/ui/hooks/use-on-screen';

import { openEventForm } from '../calendar-links';

import { Agenda } from './agenda';
import { agendaDays } from './agenda-days';
import type { PhoneView } from './calendar-head';
import { CalendarHead } from './calendar-head';
import { ItemSheet } from './item-sheet';
import { QuickAdd } from './quick-add';
import { TimeGrid } from './time-grid';

/** From the midnight before the day to the one after so many days. */
const rangeQuery = (day: string, count: number) =>
  calendarRangeQuery(dateOf(day).toISOString(), dateOf(addDays(day, count)).toISOString());

/** Events, deadlines, time off and holidays: as a list of 30 days, or by the hour for one day or three. */
export function CalendarScreen() {
  const now = useNow(MINUTE_MS, useOnScreen());
  const today = dayOf(new Date(now));
  const [view, setView] = useState<PhoneView>('agenda');
  // Today is not kept as a choice: the tab may stay open for days, and then shows the new day.
  const [chosenDay, choose] = useState<string>();
  const day = chosenDay ?? today;
  const [opened, open] = useState<CalendarItem>();

  const subscribed = useFocused();
  const days = shownDays(view, day, true);
  const range = useQuery({ ...rangeQuery(day, days.length), subscribed });
  const me = useQuery({ ...meQuery, subscribed }).data?.user.id;
  const members = useQuery({ ...membersQuery, subscribed }).data;
  const names = new Map(members?.map((member) => [member.id, displayName(member)]));
  const name = (id: string) => names.get(id) ?? 'Someone';
  const items = buildItems(range.data, { me, name });
  // The open sheet shows what the hub has by now, even for an invitation that was declined and has left the list.
  const event = range.data?.events.find(({ id }) => id === opened?.event?.id);
  const timeOff = range.data?.time_off.find(({ id }) => id === opened?.timeOff?.id);
  const shown = opened && { ...opened, event: event ?? opened.event, timeOff: timeOff ?? opened.timeOff };

  return (
    <Screen>
      <CalendarHead
        view={view}
        day={day}
        today={today}
        onView={setView}
        onDay={(to) => choose(to === today ? undefined : to)}
      />
      {view === 'agenda' ? (
        <Agenda
          // Other days start at their top.
          key={day}
          days={{
            data: range.data && agendaDays(items, days, today),
            error: range.error,
            isPlaceholderData: range.isPlaceholderData,
          }}
          today={today}
          header={<QuickAdd zone={ownZone()} />}
          onOpen={open}
          onRefresh={range.refetch}
        />
      ) : (
        <>
          <InsetError error={range.error} />
          <TimeGrid
            items={items}
            days={days}
            now={now}
            loading={range.isPending || range.isPlaceholderData}
            onOpen={open}
            onNew={(on, time) => openEventForm({ kind: 'event', day: on, time })}
          />
        </>
      )}
      <ItemSheet item={shown} me={me} name={name} onClose={() => open(undefined)} />
    </Screen>
  );
}
