/*
 * Finds a session on the computer, because its devices are watched through one, and opens the live
 * view with it. The machine list and the session list are read side by side, and `FirstAnswers`
 * holds the content back until both have answered. Then `DeviceGate` decides on the machine, and
 * the session id decides between the live view and a prompt to start a session. The id in use is
 * fed back into the next choice.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Machine } from '@/core/hub/machine';
import { machinesQuery, threadsQuery } from '@/core/hub/threads/queries';
import { sessionForMachine } from '@/data/devices/device-facts';
import { go } from '@/shell/go';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { Key } from '@/ui/components/keys/key';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { SPACE } from '@/ui/theme/tokens';

import { DeviceGate } from './device-gate';
import { DeviceView } from './device-view';
import { FirstAnswers } from './first-answers';

/** The simulators and emulators of one computer, watched through a session there. */
export function MachineDevicesScreen({ machineId }: { machineId: string }) {
  const machines = useQuery(machinesQuery);
  // The session chosen last, which `sessionForMachine` gets as its third argument whenever the
  // thread list changes.
  const [watchedThrough, setWatchedThrough] = useState<string>();
  const session = useQuery({
    ...threadsQuery(),
    // The empty string means "answered, but no session there". With undefined, `FirstAnswers`
    // would take the read for unanswered and show its skeleton instead of `NoSession`.
    select: (threads) => sessionForMachine(threads, machineId, watchedThrough)?.id ?? '',
  });
  const machine = machines.data?.find(({ id }) => id === machineId);
  const threadId = session.data;
  // Set during render, so React renders again with the new value before the children. The
  // comparison ends this as soon as the choice repeats; without it the render would loop. A
  // changed id also changes the key of `DeviceView`, which then starts afresh.
  if (threadId !== watchedThrough) setWatchedThrough(threadId);
  return (
    <Screen testID="machine-devices">
      <ScreenHeader title={machine?.name ?? 'Devices'} subtitle="Simulators and emulators" parent="/you" />
      {machine?.mine && (
        <View style={styles.offer}>
          <Key
            testID="devices-offer-share"
            label="Offer and share"
            icon="users"
            size="sm"
            onPress={() => go.to({ pathname: '/test-devices/[machineId]', params: { machineId } })}
          />
        </View>
      )}
      <FirstAnswers reads={[machines, session]}>
        <DeviceGate machine={machine}>
          {(computer) =>
            threadId ? (
              <DeviceView key={threadId} threadId={threadId} machineId={machineId} computer={computer.name} />
            ) : (
              <NoSession machine={computer} />
            )
          }
        </DeviceGate>
      </FirstAnswers>
    </Screen>
  );
}

/**
 * The computer's id goes along to the new-session page as its `machine` parameter.
 */
const NoSession = ({ machine: { id, name } }: { machine: Machine }) => (
  <EmptyState
    icon="smartphone"
    title="Start a session there first"
    body={`Devices are watched through a session on ${name}. Start one there and its simulators show here.`}
    action={
      <Key
        testID="devices-start-session"
        label="Start a session"
        kind="primary"
        icon="plus"
        onPress={() => go.to({ pathname: '/new-session', params: { machine: id } })}
      />
    }
  />
);

const styles = StyleSheet.create({
  offer: { flexDirection: 'row', paddingHorizontal: SPACE.lg, paddingBottom: SPACE.sm },
});
