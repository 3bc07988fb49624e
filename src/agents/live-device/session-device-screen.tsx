import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { machinesQuery, threadQuery } from '@/core/hub/threads/queries';
import { devicesShown } from '@/data/devices/device-facts';
import { deviceComputersQuery } from '@/data/devices/queries';
import { PanelFrame } from '@/sessions/panels/panel-frame';
import { Key } from '@/ui/components/keys/key';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { computerChoices, parseChoice, shownComputer } from './computer-choices';
import { DeviceGate } from './device-gate';
import { DeviceView } from './device-view';
import { FirstAnswers } from './first-answers';
import { machineDevicesPath } from './stream/protocol';

/** A session's panel with the devices of its computer, or of another that the person may watch from it. */
export function SessionDeviceScreen({ id }: { id: string }) {
  const ownId = useQuery({ ...threadQuery(id), select: (thread) => thread.machine_id });
  const machines = useQuery(machinesQuery);
  const { data: offered = [] } = useQuery({ ...deviceComputersQuery(id), subscribed: useFocused() });
  const [chosen, setChosen] = useState('');

  const own = machines.data?.find((machine) => machine.id === ownId.data);
  const choices = computerChoices(offered);
  const { choice, elsewhere } = shownComputer(choices, chosen, ownId.data ?? '', own);
  const { machineId, device } = parseChoice(choice);
  // What is on show stays on show. If another computer's device took its place for a moment, the finger would land on
  // that.
  const shows = elsewhere !== undefined || (own !== undefined && devicesShown(own) === 'yes');
  // Nothing is on show before it is known which computer is the session's own, and whether it has devices.
  const known = ownId.data !== undefined && machines.data !== undefined;
  if (known && shows && choice !== chosen) setChosen(choice);
  const others = choices.some(({ group, online }) => group !== 'session' && online);
  const computers = { choices, choice, onChoose: setChosen };

  return (
    <PanelFrame id={id} panel="device" title="Device">
      <FirstAnswers reads={[ownId, machines]}>
        {elsewhere ? (
          <DeviceView
            key={choice}
            threadId={id}
            machineId={machineId}
            device={device}
            livePath={machineDevicesPath(machineId, id, device)}
            computer={elsewhere.computer}
            watchOnly={elsewhere.watch}
            computers={computers}
          />
        ) : (
          <DeviceGate
            machine={own}
            action={others && <Key testID="device-elsewhere" label="Pick a device" onPress={() => setChosen('')} />}
          >
            {(machine) => (
              <DeviceView key={id} threadId={id} machineId={machine.id} computer={machine.name} computers={computers} />
            )}
          </DeviceGate>
        )}
      </FirstAnswers>
    </PanelFrame>
  );
}
