/*
 * Lists the machines with their state, each row leading to that machine's page, and puts the
 * device links below them. One query and one clock feed both parts, so rows and links are drawn
 * from the same list and the same time.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { DeviceLinksSection } from '@/agents/sharing/device-links-section';
import type { Machine } from '@/core/hub/machine';
import { machinesQuery } from '@/core/hub/threads/queries';
import { agentsLine, devicesShown, deviceStatus, sortDevices } from '@/data/devices/device-facts';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { RowCard } from '@/ui/components/lists/row-card';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Icon } from '@/ui/components/marks/icon';
import { cardGround } from '@/ui/components/pages/surface';
import { Aside } from '@/ui/components/text/txt';
import { useMinute } from '@/ui/hooks/use-now';
import { RADIUS } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { PlaceRow } from './place-row';

export function DevicesSection() {
  // Undefined until the first answer, which is not the same as an empty list: "No devices yet"
  // needs a length of exactly 0, so it does not show while the list is loading or could not be
  // read.
  const { data: machines, error } = useQuery(machinesQuery);
  const now = useMinute();
  return (
    <>
      <SectionHeader label="Devices" count={machines?.length} />
      <ErrorNotice error={error} />
      {machines?.length === 0 && (
        <Aside>No devices yet. Pair a computer from the desktop app or the web to run sessions on it.</Aside>
      )}
      {!!machines?.length && (
        <RowCard>
          {sortDevices(machines).map((machine) => (
            <DeviceRow key={machine.id} machine={machine} now={now} />
          ))}
        </RowCard>
      )}
      <DeviceLinksSection machines={machines ?? []} now={now} />
    </>
  );
}

/**
 * The row brings its own test id because its `to` is an object: PlaceRow would make the id from
 * toString(), which is the same text for each machine. The title of somebody else's machine ends
 * in the owner's name, or in "shared" when there is none.
 */
function DeviceRow({ machine, now }: { machine: Machine; now: number }) {
  const theme = useTheme();
  const { c } = theme;
  const { id, name, mine, owner_name, os } = machine;
  const { label, online, warn } = deviceStatus(machine, now);
  // Online wins over a warning; a machine with neither gets the faint colour.
  const dot = c[online ? 'color-success' : warn ? 'color-warning' : 'color-faint'];
  return (
    <PlaceRow
      testID={`device-${id}`}
      leading={
        <View style={[styles.well, { backgroundColor: c['color-fill'] }]}>
          <Icon name="machine" color={c['color-muted']} />
          <View style={[styles.dot, { backgroundColor: dot, borderColor: cardGround(theme) }]} />
        </View>
      }
      title={mine ? name : `${name} · ${owner_name ?? 'shared'}`}
      titleLines={2}
      subtitle={devicesShown(machine) === 'yes' ? 'Simulators · tap to watch them' : agentsLine(machine) || os}
      value={label}
      to={{ pathname: '/devices/[machineId]', params: { machineId: id } }}
    />
  );
}

/**
 * The dot hangs 3 points over the lower right corner of the well. Its border has the colour of the
 * card, so it looks like a gap around the dot and leaves 11 - 2 × 2 = 7 points of colour.
 */
const styles = StyleSheet.create({
  well: { alignItems: 'center', justifyContent: 'center', width: 32, height: 32, borderRadius: RADIUS.md },
  dot: { position: 'absolute', right: -3, bottom: -3, width: 11, height: 11, borderRadius: 6, borderWidth: 2 },
});
