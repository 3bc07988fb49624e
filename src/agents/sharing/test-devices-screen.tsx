import { useQuery } from '@tanstack/react-query';

import { machinesQuery } from '@/core/hub/threads/queries';
import { deviceHostSettingsQuery } from '@/data/devices/queries';
import type { DeviceHostSettings } from '@/data/devices/records';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { Notice } from '@/ui/components/feedback/notice';
import { QueryState } from '@/ui/components/feedback/query-states';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowSection } from '@/ui/components/lists/row-section';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';

import { DevicesHere } from './devices-here';
import { SharesSection } from './shares-section';
import { UsesSection } from './uses-section';

/** The test devices of one of the person's own computers: who uses them, and whom they are shared with. */
export function TestDevicesScreen({ machineId }: { machineId: string }) {
  const machines = useQuery(machinesQuery);
  const settings = useQuery(deviceHostSettingsQuery(machineId));
  const name = machines.data?.find(({ id }) => id === machineId)?.name;
  return (
    <Screen testID="test-devices">
      <ScreenHeader title="Test devices" subtitle={name} parent="/you" />
      <ScrollPage>
        <QueryState
          query={{ data: machines.isPending ? undefined : settings.data, error: settings.error }}
          rows={4}
          gone={(why) => <EmptyState icon="smartphone" title="Not here" body={why} />}
        >
          {(host) => (
            <>
              <Notice
                tone="warning"
                message="A simulator or emulator is not a sandbox: an app in an iOS Simulator runs on that computer as you and can read your files, and an Android emulator reaches its localhost. Anyone who can use one can reach the computer."
              />
              <HostSettings computer={name ?? 'the computer'} settings={host} />
              <DevicesHere machineId={machineId} />
              <SharesSection machineId={machineId} />
              <UsesSection machineId={machineId} />
            </>
          )}
        </QueryState>
      </ScrollPage>
    </Screen>
  );
}

function HostSettings({ computer, settings }: { computer: string; settings: DeviceHostSettings }) {
  const { known, offer, shared_use, phones } = settings;
  const word = (on: boolean) => (!known ? 'Unknown' : on ? 'On' : 'Off');
  return (
    <RowSection
      label={`On ${computer} itself`}
      note={`Changed only at ${computer} itself: in its Orvane app, or with orvane-agent devices. The hub cannot change them.`}
    >
      <ListRow testID="host-offer" title="Offered to my other computers" titleLines={2} value={word(offer)} />
      <ListRow
        testID="host-shared-use"
        title="Teammates may use shared devices"
        titleLines={2}
        value={word(shared_use)}
      />
      <ListRow title="Phones offered" value={String(phones.length)} />
    </RowSection>
  );
}
