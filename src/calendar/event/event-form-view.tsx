import type { UseQueryResult } from '@tanstack/react-query';
import { useState } from 'react';
import { View } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { useCreateEvent, useDeleteEvent, useUpdateEvent } from '@/data/calendar/changes';
import { ownZone } from '@/data/calendar/days';
import type { CalendarEvent, CalendarRecord, EditScope } from '@/data/calendar/records';
import { toggled } from '@/lib/toggled';
import { toastError } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { TextBox } from '@/ui/components/fields/text-box';
import { Chip } from '@/ui/components/keys/chip';
import { Key } from '@/ui/components/keys/key';
import { Segmented } from '@/ui/components/keys/segmented';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Wrap } from '@/ui/components/pages/wrap';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { useOnce } from '@/ui/hooks/use-once';

import type { EventParams } from '../calendar-links';
import { FormHeader, useLeave } from '../form-header';

import { createBody, updateBody } from './event-bodies';
import type { EventForm } from './event-form';
import { addableCalendars, endsTooEarly, firstStart, formFromEvent, newEventForm, withKind } from './event-form';
import { EventSettings } from './event-settings';
import { REMINDER_CHOICES, reminderLabel } from './reminders';
import { useMayDelete } from './use-may-delete';

const KINDS = [
  { id: 'event', label: 'Event' },
  { id: 'deadline', label: 'Deadline' },
] as const;

const SCOPES = [
  { id: 'this', label: 'Only this one', icon: 'calendarDays' },
  { id: 'following', label: 'This and the ones after', icon: 'forward' },
  { id: 'all', label: 'All of them', icon: 'refresh' },
] as const;

/** A repeat can name the day for which it was chosen. */
const TIMES = ['startDay', 'startTime', 'endDay', 'endTime', 'zone', 'rule'] as const;

export interface EventFormViewProps extends Omit<EventParams, 'id'> {
  calendars: CalendarRecord[];
  /** The event to edit. */
  event?: CalendarEvent;
  reread: UseQueryResult<CalendarEvent>['refetch'];
}

function firstForm({ calendars, event, occurrence, ...asked }: EventFormViewProps): EventForm {
  if (event) return formFromEvent(event, occurrence);
  const kind = asked.kind === 'deadline' ? 'deadline' : 'event';
  const calendarId = addableCalendars(calendars)[0]?.id ?? '';
  return newEventForm({ kind, calendarId, zone: ownZone(), ...firstStart({ ...asked, kind }, new Date()) });
}

export function EventFormView(props: EventFormViewProps) {
  const { calendars, occurrence } = props;
  // As it was when the form opened. A series is moved by what changed since, so a save that is tried again after a lost
  // answer must not start from where the first one has put it.
  const [event] = useState(props.event);
  const [initial] = useState(() => firstForm(props));
  const formWith = ({ title, location, description }: CalendarEvent) => ({ ...initial, title, location, description });
  const base = props.event ? formWith(props.event) : initial;
  const kept = useKeptForm(`event:${event?.id ?? initial.kind}:${occurrence ?? ''}`, base, {
    words: ['title', 'location', 'description'],
    together: TIMES,
    // The day on show only begins a new entry. An hour that was pressed also moves one that is found again.
    named: props.time ? TIMES : props.day ? ['startDay'] : [],
    edits: !!event,
  });
  const { form, change } = kept;
  const box = (field: 'title' | 'location' | 'description') => ({ testID: `event-${field}`, ...kept.box(field) });
  const deadline = form.kind === 'deadline';
  const repeats = !!event?.rrule;

  const create = useCreateEvent();
  const { mutateAsync } = useUpdateEvent({ wait: false });
  const leave = useLeave();
  const [askingScope, setAskingScope] = useState(false);
  const update = (edited: CalendarEvent, before: EventForm, scope: EditScope) =>
    mutateAsync({ id: edited.id, body: updateBody(before, form, edited, occurrence, scope) });
  const then = (_saved: unknown, isOpen: boolean) => isOpen && leave();
  const [save, saving] = useOnce((scope: EditScope) => {
    const saved = event
      ? kept.send(async () => {
          // Without the option a failed read would give what the cache has.
          const { data } = await props.reread({ throwOnError: true });
          kept.checkLatest(formWith(data!));
          return update({ ...event, attendees: data!.attendees }, base, scope);
        }, then)
      : kept.send(
          () => create.mutateAsync(createBody(form)),
          then,
          (made) => update(made, formFromEvent(made), 'all').then(() => made),
        );
    return saved.catch(toastError);
  });

  return (
    <>
      <FormHeader
        title={`${event ? 'Edit' : 'New'} ${form.kind}`}
        save={{
          testID: 'event-save',
          label: 'Save',
          busy: saving,
          // A deadline of an issue or a milestone needs no title of its own: it can use theirs.
          disabled:
            kept.theirs !== undefined ||
            endsTooEarly(form) ||
            form.calendarId === '' ||
            (form.title.trim() === '' && !(deadline && event?.link)),
          onPress: () => (repeats ? setAskingScope(true) : save('all')),
        }}
      />
      <ScrollPage>
        {!calendars.some(({ can_add }) => can_add) && <Notice message="You cannot add to any calendar here." />}
        <KeptNote kept={kept} />
        <Segmented
          testID="event-kind"
          segments={KINDS}
          value={form.kind}
          onChange={(kind) => change(withKind(form, { kind }))}
        />
        <TextBox {...box('title')} placeholder={deadline ? 'What is due' : 'Title'} autoFocus={!event && !kept.found} />
        <EventSettings form={form} onChange={change} calendars={calendars} />
        {endsTooEarly(form) && <Notice tone="warning" message="It ends before it has begun." />}
        <Alerts own={initial.reminders} chosen={form.reminders} onChange={(reminders) => change({ reminders })} />
        {!deadline && <TextBox {...box('location')} label="Where" placeholder="A room or a link" />}
        <TextBox {...box('description')} label="Notes" multiline />
        {event && <DeleteKey event={event} />}
      </ScrollPage>
      <ActionMenu
        testID="event-scope"
        open={askingScope}
        onClose={() => setAskingScope(false)}
        title="Change which ones?"
        actions={SCOPES.map((scope) => ({ ...scope, onPress: () => save(scope.id) }))}
      />
    </>
  );
}

const byMinutes = (a: number, b: number) => a - b;

interface AlertsProps {
  /** Those that the event had. Another calendar may offer more than this form. */
  own: number[];
  chosen: number[];
  onChange: (reminders: number[]) => void;
}

const Alerts = ({ own, chosen, onChange }: AlertsProps) => (
  <View>
    <SectionHeader label="Alerts" />
    <Wrap>
      {[...new Set([...REMINDER_CHOICES, ...own])].sort(byMinutes).map((minutes) => (
        <Chip
          key={minutes}
          testID={`event-alert-${minutes}`}
          label={reminderLabel(minutes)}
          selected={chosen.includes(minutes)}
          onPress={() => onChange(toggled(chosen, minutes).sort(byMinutes))}
        />
      ))}
    </Wrap>
  </View>
);

function DeleteKey({ event }: { event: CalendarEvent }) {
  const { mutateAsync } = useDeleteEvent();
  const mayDelete = useMayDelete();
  const leave = useLeave();
  const repeats = event.rrule !== '';
  const scope = repeats ? 'all' : undefined;
  const [remove, removing] = useOnce(async () => {
    if (await mayDelete(event, scope))
      await mutateAsync({ id: event.id, scope }, { onSuccess: leave }).catch(toastError);
  });
  return (
    <Key
      testID="event-delete"
      label={repeats ? 'Delete the whole series' : 'Delete'}
      kind="danger"
      wide
      busy={removing}
      onPress={remove}
    />
  );
}
