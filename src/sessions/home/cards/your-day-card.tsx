/*
 * Builds the card from three row makers, each of which gives the props of a row or undefined.
 * `useDay` holds the queries behind the calendar row and the waiting row, and `useDayKnown` runs
 * the same ones to tell a caller when they have settled. Usage has a query of its own, which
 * `useDayKnown` does not wait for.
 */
import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { StyleSheet } from 'react-native';

import { displayName } from '@/core/hub/people/names';
import { membersQuery, meQuery } from '@/core/hub/people/queries';
import { usageLimitsQuery } from '@/core/hub/usage/queries';
import { addDays } from '@/data/calendar/days';
import { buildItems, isSettled, itemsOn } from '@/data/calendar/items';
import { useToday } from '@/data/calendar/use-today';
import { inboxQuery } from '@/data/chat/queries';
import { companyPullsQuery } from '@/data/pulls/github/queries';
import { limitsGlance, limitsHeadline } from '@/data/usage/limits-glance';
import { MINUTE_MS } from '@/lib/durations';
import { go } from '@/shell/go';
import type { ListRowProps } from '@/ui/components/lists/list-row';
import { ListRow } from '@/ui/components/lists/list-row';
import { Rows } from '@/ui/components/lists/rows';
import { Surface } from '@/ui/components/pages/surface';
import { useHeldBack } from '@/ui/hooks/use-held-back';
import { useNow } from '@/ui/hooks/use-now';
import { useListening } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { homeRangeQuery, reviewsForMe, todayGlance, waitingGlance } from './your-day';

/** The person's day in up to three rows. A part that cannot be read is left out. */
export function YourDayCard() {
  // One `now` serves the calendar and the usage row, so both judge by the same moment.
  const now = useNow(MINUTE_MS);
  const day = useDay();
  const today = useHeldBack(useCalendarRow(day, now));
  const usage = useHeldBack(useUsageRow(now));
  const waiting = useHeldBack(waitingRow(day));
  // The order here is the order on screen. `testID` also serves as the React key, so each row
  // maker needs a different one.
  const rows = [today, usage, waiting].filter((row) => row !== undefined);
  if (rows.length === 0) return null;
  return (
    <Surface kind="flat" testID="your-day" style={styles.card}>
      <Rows>
        {rows.map((row) => (
          <ListRow key={row.testID} {...row} chevron />
        ))}
      </Rows>
    </Surface>
  );
}

/**
 * Both callers share the cached answers, as they use the same queries. `subscribed` follows
 * `useListening`: while it is false, changes in the cache do not redraw the caller.
 */
function useDay() {
  const subscribed = useListening();
  const today = useToday();
  const range = useQuery({ ...homeRangeQuery(today), subscribed });
  const inbox = useQuery({ ...inboxQuery(), subscribed });
  // A failed read settles at once. Retries would keep the query pending, and `useDayKnown` false,
  // until the last one had failed.
  const pulls = useQuery({ ...companyPullsQuery('open'), retry: false, subscribed });
  return { today, range, inbox, pulls };
}

/** Whether the hub has answered what the card is made of, or failed to. */
export function useDayKnown(): boolean {
  const { range, inbox, pulls } = useDay();
  return !range.isPending && !inbox.isPending && !pulls.isPending;
}

type Day = ReturnType<typeof useDay>;

function useCalendarRow({ today, range }: Day, now: number): ListRowProps | undefined {
  const { data: me } = useQuery(meQuery);
  const { data: members } = useQuery(membersQuery);

  // The members may not be loaded yet, or the id may belong to none of them.
  function nameOf(userId: string) {
    const member = members?.find(({ id }) => id === userId);
    return member ? displayName(member) : 'Someone';
  }

  // Settled items go before the split by day, so they neither become the title nor add to the
  // number of further items.
  const items = buildItems(range.data, { me: me?.user.id, name: nameOf }).filter((item) => !isSettled(item));
  const glance = todayGlance(itemsOn(items, today), itemsOn(items, addDays(today, 1)), now);
  if (!glance) return undefined;
  return {
    testID: 'day-today',
    icon: 'calendar',
    title: glance.title,
    subtitle: glance.detail,
    onPress: () => router.navigate('/calendar'),
  };
}

function useUsageRow(now: number): ListRowProps | undefined {
  const { data = [] } = useQuery({ ...usageLimitsQuery, subscribed: useListening() });
  // An account without limits has nothing to show. After this check the headline and the value are
  // worked out from at least one account.
  const accounts = data.filter(({ limits }) => limits.length > 0);
  if (accounts.length === 0) return undefined;
  const { tone, lead } = limitsHeadline(accounts, now);
  // The lead is shown only when the tone is 'full'. Otherwise the row has just its value, in the
  // usual text colour.
  const runsOut = tone === 'full';
  return {
    testID: 'day-usage',
    icon: 'gauge',
    title: 'Usage',
    value: limitsGlance(accounts),
    subtitle: runsOut ? lead : undefined,
    tone: runsOut ? 'warning' : 'text',
    onPress: () => go.to('/usage'),
  };
}

/**
 * A query without data counts as zero, so when the pulls cannot be read the assigned issues still
 * make a row.
 */
function waitingRow({ inbox, pulls }: Day): ListRowProps | undefined {
  const issues = inbox.data?.assigned.length ?? 0;
  const reviews = reviewsForMe(pulls.data);
  const words = waitingGlance(issues, reviews.length);
  if (!words) return undefined;

  // Issues go first: 1 issue and 2 reviews open the inbox. With 0 issues, a single review opens
  // its own pull request, and 3 reviews open the work page.
  function open() {
    const [review] = reviews;
    if (issues > 0) router.navigate('/inbox');
    else if (review && reviews.length === 1) go.pull(review.pull_request.id, 'github');
    else router.navigate('/work');
  }

  return { testID: 'day-waiting', icon: 'issues', title: 'Waiting on you', subtitle: words, onPress: open };
}

const styles = StyleSheet.create({
  card: { marginHorizontal: SPACE.lg, marginTop: SPACE.md },
});
