/*
 * Lists the devices as health cards under a line that sums them up. One query feeds both, so the
 * summary counts the same devices that the list shows. The subtitle waits for data, while
 * QueryState takes the element to use for an empty list. Each card is keyed by its machine id.
 */
import { useQuery } from '@tanstack/react-query';

import { vitalsOverviewQuery } from '@/data/vitals/queries';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { HealthCard } from './health-card';
import { summaryLine } from './vitals-words';

export function VitalsListScreen() {
  // The subscription follows focus, so cache updates do not render the list while it is out of
  // view; refetch still serves the pull to refresh.
  const vitals = useQuery({ ...vitalsOverviewQuery, subscribed: useFocused() });
  return (
    <Screen testID="vitals">
      <ScreenHeader title="Device health" subtitle={vitals.data && summaryLine(vitals.data)} parent="/you" />
      <ScrollPage onRefresh={vitals.refetch}>
        <QueryState
          query={vitals}
          rows={4}
          empty={
            <EmptyState
              testID="vitals-empty"
              icon="machine"
              title="No devices yet"
              body="Pair a computer from the desktop app or the web. Once it is connected, its processor, memory and disks show here."
            />
          }
        >
          {(devices) => devices.map((device) => <HealthCard key={device.machine.id} device={device} />)}
        </QueryState>
      </ScrollPage>
    </Screen>
  );
}
