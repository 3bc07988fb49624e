/*
 * Loads the calendars and, when there is an id, the event with it, then hands both to the form.
 * Until they have arrived, the header stands above placeholder rows or, after a failure, above the
 * error.
 */
import { useQuery } from '@tanstack/react-query';

import { calendarEventQuery, calendarsQuery } from '@/data/calendar/queries';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { failureOf } from '@/ui/components/feedback/query-states';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { Screen } from '@/ui/components/pages/screen';
import { ScrollPage } from '@/ui/components/pages/scroll-page';

import type { EventParams } from '../calendar-links';
import { FormHeader } from '../form-header';

import { EventFormView } from './event-form-view';

export function EventScreen({ id, ...params }: EventParams) {
  const calendars = useQuery(calendarsQuery);
  // The form takes its values only once, so it must not start from what an earlier visit has left in the cache.
  const event = useQuery({ ...calendarEventQuery(id ?? ''), enabled: !!id, gcTime: 0 });
  const error = failureOf(calendars, event);
  // Data is looked at before the error, so a reread that fails later doesn't take the open form
  // away. A new event has no id, its query stays off, and the calendars alone are enough.
  return (
    <Screen>
      {calendars.data && (event.data || !id) ? (
        <EventFormView calendars={calendars.data} event={event.data} reread={event.refetch} {...params} />
      ) : (
        <>
          <FormHeader title={id ? 'Edit event' : 'New event'} />
          <ScrollPage flush={!error}>{error ? <ErrorNotice error={error} /> : <SkeletonRows rows={5} />}</ScrollPage>
        </>
      )}
    </Screen>
  );
}
