import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { useDeleteEvent, useRespondEvent, useUpdateEvent } from '@/data/calendar/changes';
import { ownZone } from '@/data/calendar/days';
import type { CalendarItem } from '@/data/calendar/items';
import { calendarsQuery } from '@/data/calendar/queries';
import type { Attendee, CalendarEvent, EditScope } from '@/data/calendar/records';
import { toastError } from '@/ui/components/feedback/errors';
import { Chip } from '@/ui/components/keys/chip';
import { Key } from '@/ui/components/keys/key';
import { Icon } from '@/ui/components/marks/icon';
import { Wrap } from '@/ui/components/pages/wrap';
import { useOnce } from '@/ui/hooks/use-once';
import { LinkedTxt } from '@/ui/richtext/linked-txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { openEventForm } from '../calendar-links';
import { eventDetails } from '../event/event-details';
import { useMayDelete } from '../event/use-may-delete';

import { shifted } from './shifted';
import { useSettle } from './use-settle';

const ANSWERS = [
  { rsvp: 'yes', label: 'Going' },
  { rsvp: 'maybe', label: 'Maybe' },
  { rsvp: 'no', label: 'Not going' },
] as const;

export interface EventChoicesProps {
  item: CalendarItem;
  event: CalendarEvent;
  me: string | undefined;
  name: (userId: string) => string;
  onClose: () => void;
}

export function EventChoices({ item, event, me, name, onClose }: EventChoicesProps) {
  const { c } = useTheme();
  const calendarName = useQuery(calendarsQuery).data?.find(({ id }) => id === event.calendar_id)?.name ?? '';
  const mine = event.attendees.find(({ user_id }) => user_id === me);
  return (
    <View style={styles.blocks}>
      <View style={styles.close}>
        {eventDetails(event, { ownZone: ownZone(), calendarName, name }).map(({ icon, text }) => (
          <View key={icon} style={styles.fact}>
            <Icon name={icon} size={16} color={c['color-muted']} />
            <LinkedTxt variant="small" tone="muted" text={text} style={styles.words} />
          </View>
        ))}
      </View>
      {!!event.description && <LinkedTxt text={event.description} />}
      {mine && <Answers id={event.id} given={mine.rsvp} />}
      {item.canMove && <Changes item={item} event={event} onClose={onClose} />}
    </View>
  );
}

function Answers({ id, given }: { id: string; given: Attendee['rsvp'] }) {
  const respond = useRespondEvent();
  const chosen = respond.isPending ? respond.variables.rsvp : given;
  return (
    <Wrap>
      {ANSWERS.map(({ rsvp, label }) => (
        <Chip
          key={rsvp}
          testID={`calendar-rsvp-${rsvp}`}
          label={label}
          selected={rsvp === chosen}
          // The person may press another answer while the first one is on its way. Only the last one closes the sheet.
          onPress={() => respond.mutate({ id, rsvp }, { onError: toastError })}
        />
      ))}
    </Wrap>
  );
}

function Changes({ item, event, onClose }: Pick<EventChoicesProps, 'item' | 'event' | 'onClose'>) {
  const { recurring, occurrence } = item;
  const { id } = event;
  const settle = useSettle(onClose);
  const update = useUpdateEvent();
  const remove = useDeleteEvent();
  const mayDelete = useMayDelete();
  function shifts(days: number) {
    const body = shifted(item, days);
    return {
      busy: update.isPending && update.variables.body.start === body.start,
      onPress: () => settle(update, { id, body }),
    };
  }
  const [erase] = useOnce(async (scope?: EditScope) => {
    if (await mayDelete(event, scope))
      await settle(remove, { id, scope, occurrence: scope === 'this' ? occurrence : undefined });
  });
  const erases = (scope?: EditScope) => ({
    busy: remove.isPending && remove.variables.scope === scope,
    onPress: () => erase(scope),
  });

  function edit() {
    onClose();
    openEventForm({ id, occurrence });
  }

  return (
    <>
      <Wrap>
        <Key testID="calendar-earlier" icon="back" label="A day earlier" size="sm" {...shifts(-1)} />
        <Key testID="calendar-later" icon="forward" label="A day later" size="sm" {...shifts(1)} />
      </Wrap>
      <View style={styles.close}>
        <Key testID="calendar-edit" icon="edit" label="Edit" wide onPress={edit} />
        <Key
          testID="calendar-delete"
          label={recurring ? 'Delete this one' : 'Delete'}
          kind="danger"
          wide
          {...erases(recurring ? 'this' : undefined)}
        />
        {recurring && (
          <Key testID="calendar-delete-all" label="Delete the whole series" kind="quiet" wide {...erases('all')} />
        )}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  blocks: { gap: SPACE.md },
  close: { gap: SPACE.sm },
  fact: { flexDirection: 'row', gap: SPACE.sm },
  words: { flex: 1 },
});
