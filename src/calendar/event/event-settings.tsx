/*
 * Shows the settings of an event: when it takes place, its zone, its repeat, its calendar and its
 * people. The form itself is held by the caller: values come in through `form`, and each change
 * goes out through `onChange`. Kept here are only which sheet is open and what has been typed as a
 * rule of one's own. A row opens the sheet of the same name, and a pick there goes back to the
 * caller. Changes of start and of "All day" first pass through the helpers of the form, which
 * bring the end and the rule along.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { displayName } from '@/core/hub/people/names';
import { membersQuery } from '@/core/hub/people/queries';
import type { CalendarRecord } from '@/data/calendar/records';
import { toggled } from '@/lib/toggled';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { TextBox } from '@/ui/components/fields/text-box';
import { Chip } from '@/ui/components/keys/chip';
import { ListRow, RowDivider } from '@/ui/components/lists/list-row';
import { Rows } from '@/ui/components/lists/rows';
import { Surface } from '@/ui/components/pages/surface';
import type { PickOption } from '@/ui/components/sheets/picker-sheet';
import { PickerSheet } from '@/ui/components/sheets/picker-sheet';
import { useSheets } from '@/ui/hooks/use-sheets';
import { SPACE } from '@/ui/theme/tokens';

import { DayTimeField } from '../day-time-field';

import type { EventForm } from './event-form';
import { addableCalendars, lastDay, withKind, withLastDay, withStart } from './event-form';
import type { RepeatChoice } from './repeats';
import { repeatLabel, repeatOf, REPEATS, ruleOf } from './repeats';
import { zoneChoices } from './zones';

type Picker = 'zone' | 'repeat' | 'calendar' | 'people';

/**
 * `onChange` may get a single field, such as `{ zone }`, so the caller has to merge it into the
 * form and not replace the form with it.
 */
interface FormProps {
  form: EventForm;
  onChange: (fields: Partial<EventForm>) => void;
}

/**
 * For display only: America/New_York reads "America/New York", while the option's id keeps the
 * underscore.
 */
const zoneName = (zone: string) => zone.replaceAll('_', ' ');

/**
 * A project key is shown before anything else; the kind decides only where there is none.
 */
const calendarOption = ({ id, name, kind, project_key }: CalendarRecord): PickOption => ({
  id,
  label: name,
  detail: project_key || (kind === 'company' ? "The company's" : 'Yours'),
  icon: 'calendarDays',
});

export function EventSettings({ form, onChange, calendars }: FormProps & { calendars: CalendarRecord[] }) {
  const { zone, rule, startDay, calendarId, attendees } = form;
  const { data: members = [], error } = useQuery(membersQuery);
  // Names come in the order of the member list, and an id that isn't in it adds none. "Only you"
  // depends on `attendees` instead, so it doesn't show for an event with guests while the members
  // are still loading.
  const people = members.filter(({ id }) => attendees.includes(id)).map(displayName);
  const invited = attendees.length > 0 ? people.join(', ') : 'Only you';
  // Looks through all calendars, while the sheet offers only those that can be added to. An event
  // in one of the others still shows its calendar's name.
  const calendarName = calendars.find(({ id }) => id === calendarId)?.name ?? 'Pick one';

  // While somebody types a rule its box stays, even when the text so far equals one of the choices.
  const [typing, setTyping] = useState(false);
  // Read from the rule's text at each render. For a start on Wednesday 2024-05-15,
  // FREQ=WEEKLY;BYDAY=WE is "weekly" and FREQ=WEEKLY;INTERVAL=3 is "custom".
  const choice = typing ? 'custom' : repeatOf(rule, startDay);
  // Remembers the person's own rule while another choice is tried, so that going back to "custom"
  // restores it. It starts from the event's rule only if that is a custom one.
  const [custom, setCustom] = useState(choice === 'custom' ? rule : '');

  // The present rule goes along to `ruleOf` because it settles fourth or last: on 2026-06-26 a
  // rule with BYDAY=4FR stays 4FR, where an empty one would give -1FR.
  function pickRepeat(picked: RepeatChoice) {
    setTyping(picked === 'custom');
    // A rule of one's own begins with the one that was chosen.
    onChange({ rule: picked === 'custom' ? custom || rule : ruleOf(picked, startDay, rule) });
  }

  // The box shows the trimmed rule, so a space at either end vanishes as it is typed. An emptied
  // box means no repeat, yet stays open because `typing` is set.
  function typeRule(text: string) {
    setTyping(true);
    setCustom(text.trim());
    onChange({ rule: text.trim() });
  }

  const [sheet, openSheet] = useSheets<Picker>();
  // `row` and `picker` must be given the same name, as it ties the row to the sheet that it opens.
  const row = (name: Picker) => ({ testID: `event-${name}`, chevron: true, onPress: () => openSheet(name) });
  const picker = (name: Picker) => ({ testID: `event-${name}-picker`, ...sheet(name) });

  return (
    <>
      <Surface>
        <When form={form} onChange={onChange} />
        <RowDivider inset={SPACE.lg} />
        <Rows>
          {!form.allDay && <ListRow {...row('zone')} icon="globe" title="Time zone" subtitle={zoneName(zone)} />}
          <ListRow {...row('repeat')} icon="refresh" title="Repeat" subtitle={repeatLabel(choice, startDay, rule)} />
          <ListRow {...row('calendar')} icon="calendarDays" title="Calendar" subtitle={calendarName} />
          <ListRow {...row('people')} icon="users" title="People" subtitle={invited} />
        </Rows>
      </Surface>
      {choice === 'custom' && (
        <TextBox
          testID="event-rrule"
          label="Repeat rule (RRULE)"
          placeholder="FREQ=WEEKLY;INTERVAL=3"
          mono
          autoCapitalize="characters"
          autoCorrect={false}
          value={rule}
          onChangeText={typeRule}
        />
      )}
      <PickerSheet
        {...picker('zone')}
        title="Time zone"
        subtitle="The times above are in this zone"
        options={zoneChoices(zone).map((id) => ({ id, label: zoneName(id), icon: 'globe' }))}
        selected={[zone]}
        onPick={(picked) => onChange({ zone: picked })}
      />
      <PickerSheet
        {...picker('repeat')}
        title="Repeat"
        options={REPEATS.map((id) => ({ id, label: repeatLabel(id, startDay, rule) }))}
        selected={[choice]}
        onPick={(picked) => pickRepeat(picked as RepeatChoice)}
      />
      <PickerSheet
        {...picker('calendar')}
        title="Calendar"
        options={addableCalendars(calendars).map(calendarOption)}
        selected={[calendarId]}
        onPick={(picked) => onChange({ calendarId: picked })}
      />
      <PickerSheet
        {...picker('people')}
        title="People"
        subtitle="They are invited and can answer"
        multi
        options={members.map((member) => ({ id: member.id, label: displayName(member), detail: member.email }))}
        selected={attendees}
        onPick={(id) => onChange({ attendees: toggled(attendees, id) })}
        footer={error && <ErrorNotice error={error} />}
      />
    </>
  );
}

/**
 * A new start moves the end with it: 09:00 to 10:00, moved to 11:00, ends at 12:00. The end is
 * stored as picked, even when it lies before the start. For whole days the field shows the last
 * day reached into, so an end at 00:00 on the 13th shows the 12th. "All day" hides the times but
 * leaves them in the form, so they are back when it is switched off.
 */
function When({ form, onChange }: FormProps) {
  const { allDay } = form;
  const deadline = form.kind === 'deadline';
  return (
    <View style={styles.when}>
      <View style={styles.allDay}>
        <Chip
          testID="event-all-day"
          icon="calendarDays"
          label="All day"
          selected={allDay}
          onPress={() => onChange(withKind(form, { allDay: !allDay }))}
        />
      </View>
      <DayTimeField
        testID="event-start"
        label={deadline ? 'Due' : 'Starts'}
        day={form.startDay}
        time={allDay ? undefined : form.startTime}
        onDay={(day) => onChange(withStart(form, { day }))}
        onTime={(time) => onChange(withStart(form, { time }))}
      />
      {!deadline && (
        <DayTimeField
          testID="event-end"
          label="Ends"
          day={lastDay(form)}
          time={allDay ? undefined : form.endTime}
          onDay={(day) => onChange(withLastDay(form, day))}
          onTime={(endTime) => onChange({ endTime })}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  when: { paddingTop: SPACE.md, paddingBottom: SPACE.xs },
  allDay: { flexDirection: 'row', paddingHorizontal: SPACE.lg, paddingBottom: SPACE.xs },
});
