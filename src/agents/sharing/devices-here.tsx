/*
 * Shows a computer's test devices, the people at each of them and the sheet for sharing one. Two
 * reads feed it, the devices and the shares, joined by device id in `shareOf`. The list waits
 * until the shares are no longer pending; an error in them stands above the list and keeps the
 * keys to share off. Such a key puts its device's id into `sharing`, which opens the one sheet at
 * the end, while ending somebody's use goes through `endUse`.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { LitIcon } from '@/agents/lit-icon';
import { useEndTestDeviceUse } from '@/data/devices/changes';
import { machineTestDevicesQuery, testDeviceSharesQuery } from '@/data/devices/queries';
import type { TestDevice, TestDeviceShare } from '@/data/devices/records';
import { dotted } from '@/lib/dotted';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { QueryState, useSettledRead } from '@/ui/components/feedback/query-states';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Line } from '@/ui/components/text/line';
import { useKept } from '@/ui/hooks/use-kept';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { ICON, SPACE } from '@/ui/theme/tokens';

import { ShareDeviceSheet } from './share-device-sheet';
import { TestDevicePersonRow } from './test-device-person-row';

/** A computer's test devices, each with who is at it and the way to share it. */
export function DevicesHere({ machineId }: { machineId: string }) {
  // The devices are followed only while `useFocused` says so; the read of the shares has no such
  // condition.
  const listed = useQuery({ ...machineTestDevicesQuery(machineId), subscribed: useFocused() });
  const shares = useQuery(testDeviceSharesQuery(machineId));
  // Each share adds words to its device.
  const settled = useSettledRead(listed, !shares.isPending);
  // One mutation serves all the devices, so the error under the list belongs to the latest call,
  // whichever device it was for.
  const endUse = useEndTestDeviceUse(machineId);
  // Holds the id and not the device, so the sheet's device and share are looked up in the present
  // data at each render. If the device leaves the list, the sheet gets undefined and its key to
  // save goes off.
  const [sharing, setSharing] = useState<string>();
  const sheet = useKept(sharing);
  // Undefined both when a device has no share and when the shares are not known. `canShare` is
  // what tells the two apart before anything can be saved.
  const shareOf = (id: string | null) => shares.data?.find(({ device_id }) => device_id === id);

  return (
    <>
      <SectionHeader label="Devices here" count={listed.data?.devices.length} />
      <ErrorNotice title="The shares could not be read" error={shares.error} />
      <QueryState query={settled} rows={2}>
        {({ devices, problem }) => (
          <>
            <Line variant="small" tone="muted" text={problem} />
            {devices.length > 0 && (
              <RowCard inset={SPACE.lg}>
                {devices.map((device) => (
                  <DeviceBlock
                    key={device.id}
                    device={device}
                    share={shareOf(device.id)}
                    // Saving replaces the present share, so the present share must be known, and must not be about to
                    // change.
                    canShare={shares.isSuccess && !shares.isFetching}
                    onShare={() => setSharing(device.id)}
                    onEnd={(person) => endUse.mutate({ device: device.id, person })}
                  />
                ))}
              </RowCard>
            )}
          </>
        )}
      </QueryState>
      <ErrorNotice error={endUse.error} />
      <ShareDeviceSheet
        open={sheet.open}
        onClose={() => setSharing(undefined)}
        machineId={machineId}
        device={listed.data?.devices.find(({ id }) => id === sheet.value)}
        share={shareOf(sheet.value)}
      />
    </>
  );
}

interface DeviceBlockProps {
  device: TestDevice;
  share?: TestDeviceShare;
  canShare: boolean;
  onShare: () => void;
  /**
   * Takes the `person` field of the holder or watcher, which is not the same as their `user_id`.
   */
  onEnd: (person: string) => void;
}

function DeviceBlock({ device, share, canShare, onShare, onEnd }: DeviceBlockProps) {
  const { id, name, os, state, physical, offered, holder, watchers = [] } = device;
  // The holder comes first, then the watchers. The testID is also the React key, so it must differ
  // within a device: emu-9 with a holder and two watchers gives end-emu-9, end-watcher-emu-9-0 and
  // end-watcher-emu-9-1.
  const people = [
    ...(holder ? [{ person: holder, testID: `end-${id}` }] : []),
    ...watchers.map((person, place) => ({ person, watching: true, testID: `end-watcher-${id}-${place}` })),
  ];
  // A physical phone that is not offered has no key to share, and its subtitle says that it is not
  // offered; other devices have the key whatever `offered` says. For a device that is not physical
  // and is shared without control, `dotted` gets the system, 'Shared to watch' and false.
  return (
    <>
      <ListRow
        testID={`test-device-${id}`}
        leading={<LitIcon name={physical ? 'cable' : 'smartphone'} lit={state === 'on'} />}
        title={name}
        titleLines={2}
        subtitleLines={3}
        subtitle={dotted(
          os,
          share && (share.control ? 'Shared to use' : 'Shared to watch'),
          physical && (offered ? 'Your phone · offered' : 'Your phone · not offered'),
        )}
        trailing={
          (!physical || offered) && (
            <Key
              testID={`share-${id}`}
              label={share ? 'Sharing…' : 'Share…'}
              icon="users"
              size="sm"
              disabled={!canShare}
              onPress={onShare}
            />
          )
        }
      />
      {people.length > 0 && (
        <View style={styles.people}>
          {people.map((row) => (
            <TestDevicePersonRow key={row.testID} {...row} deviceName={name} onEnd={() => onEnd(row.person.person)} />
          ))}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  people: {
    gap: SPACE.sm,
    paddingLeft: SPACE.lg + ICON.md + SPACE.md,
    paddingRight: SPACE.lg,
    paddingBottom: SPACE.md,
  },
});
