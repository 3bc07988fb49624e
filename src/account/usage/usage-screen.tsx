/*
 * Switches between the limits of logins and the usage report, and holds the state that has to
 * outlast a switch. On opening, it reads the limits that the hub has and also asks for a new
 * reading. Both can fail, so their errors are compared before one is shown. Reading again always
 * goes through the usage queries, and asks the devices too while the limits are in view.
 */
import { useIsFetching, useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

import { hasStatus } from '@/core/hub/client/api-error';
import { useRefreshLimits } from '@/core/hub/usage/changes';
import { usageKeys, usageLimitsQuery } from '@/core/hub/usage/queries';
import { ErrorNotice, errorText } from '@/ui/components/feedback/errors';
import { QueryState } from '@/ui/components/feedback/query-states';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Segmented } from '@/ui/components/keys/segmented';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';

import type { LimitsViewProps } from './limits-view';
import { LimitsView } from './limits-view';
import { FIRST_CHOICES, UsageView } from './usage-view';

/**
 * The type of `view` comes from these ids. A further view needs its own branch in the page, as
 * whatever is not `usage` is drawn as limits.
 */
const VIEWS = [
  { id: 'limits', label: 'Limits' },
  { id: 'usage', label: 'Usage' },
] as const;

export function UsageScreen({ fixture }: Pick<LimitsViewProps, 'fixture'>) {
  const client = useQueryClient();
  const [view, setView] = useState<(typeof VIEWS)[number]['id']>('limits');
  // Kept here and not in `UsageView`: the page has `view` as its key, so a switch unmounts what is
  // in it, and the choices would go too.
  const [choices, setChoices] = useState(FIRST_CHOICES);

  // Without focus the screen does not follow the query, so changes in the cache do not redraw it.
  const limits = useQuery({ ...usageLimitsQuery, subscribed: useFocused() });
  // `submittedAt` is held against the time of the last limits. If a request sent at 1000 fails
  // with status 0 and limits arrive at 1500, its error is no longer shown.
  const { mutate, mutateAsync, isPending: reading, error: readError, submittedAt } = useRefreshLimits();
  const [askDevices] = useOnce(() => mutateAsync());
  // `mutate` leaves a failure in `readError` and no rejected promise behind. TanStack Query keeps
  // the function the same between drawings, so this asks once for each mount.
  useEffect(() => mutate(), [mutate]);

  // Without a network both reads fail in the same words, and those are shown once.
  const toldAlready = limits.error !== null && errorText(limits.error) === errorText(readError);
  // The hub has answered since, and the limits say how old they are.
  const isOver = hasStatus(readError, 0) && limits.dataUpdatedAt > submittedAt;

  function refresh() {
    if (view === 'limits') void askDevices();
    // Reaches each query whose key starts with the usage key. Those in use are fetched again now,
    // the others when they are next needed.
    void client.invalidateQueries({ queryKey: usageKeys.all });
  }

  return (
    <Screen>
      <ScreenHeader title="Usage and limits" actions={<ReadAgainKey onPress={refresh} />} />
      <PageBlocks>
        <Segmented testID="usage-view" segments={VIEWS} value={view} onChange={setView} />
      </PageBlocks>
      <ScrollPage key={view} testID="usage-page" onRefresh={refresh}>
        {view === 'usage' ? (
          <UsageView choices={choices} onChoose={setChoices} />
        ) : (
          <>
            {!toldAlready && !isOver && <ErrorNotice error={readError} />}
            <QueryState query={limits} rows={4}>
              {(accounts) => (
                <LimitsView accounts={accounts} reading={reading} onRefresh={askDevices} fixture={fixture} />
              )}
            </QueryState>
          </>
        )}
      </ScrollPage>
    </Screen>
  );
}

function ReadAgainKey({ onPress }: { onPress: () => void }) {
  // Counts the fetches under the usage key, whoever started them, but not the request to the
  // devices, which is a mutation. Reading the count in this small component keeps its changes from
  // redrawing the whole screen.
  const fetching = useIsFetching({ queryKey: usageKeys.all }) > 0;
  return <IconKey testID="usage-refresh" icon="refresh" label="Read again" disabled={fetching} onPress={onPress} />;
}
