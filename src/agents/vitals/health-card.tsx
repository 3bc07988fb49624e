/*
 * Sums up one device as a card that opens its detail screen when pressed. The same list of meters
 * feeds the small bars and the spoken label, so what is read out matches what is drawn. An empty
 * why gives way to the health label in the subtitle, while the bars count as old when the device
 * is offline or has no reading.
 */
import { StyleSheet, View } from 'react-native';

import { PressCard } from '@/agents/press-card';
import { HEALTH_LABELS } from '@/data/vitals/health';
import type { VitalsReport } from '@/data/vitals/records';
import { dotted } from '@/lib/dotted';
import { spoken } from '@/lib/spoken';
import { go } from '@/shell/go';
import { Line } from '@/ui/components/text/line';
import { SPACE } from '@/ui/theme/tokens';

import { HealthDot } from './health-dot';
import { vitalsMeters } from './meters';
import { VitalsMeter } from './vitals-meter';
import { factsLine } from './vitals-words';

export function HealthCard({ device }: { device: VitalsReport }) {
  const { machine, health, why, online, reading } = device;
  const facts = factsLine(device);
  const meters = vitalsMeters(device);
  // A memory meter becomes "Memory 66% · 1.5 KB". One that was not read keeps its dash, as in "CPU
  // –".
  const figures = meters.map(({ label, shown }) => `${label} ${shown}`);
  return (
    <PressCard
      testID={`vitals-${machine.id}`}
      leading={<HealthDot health={health} />}
      title={dotted(machine.name, machine.owner_name)}
      subtitle={why || HEALTH_LABELS[health]}
      subtitleLines={2}
      accessibilityLabel={spoken(machine.name, HEALTH_LABELS[health], why, ...figures)}
      onPress={() => go.to({ pathname: '/vitals/[machineId]', params: { machineId: machine.id } })}
    >
      <View style={styles.meters}>
        {meters.map(({ key, ...meter }) => (
          <VitalsMeter key={key} testID={`vitals-${machine.id}-${key}`} {...meter} compact old={!online || !reading} />
        ))}
      </View>
      <Line variant="caption" tone="faint" numberOfLines={2} text={facts} />
    </PressCard>
  );
}

const styles = StyleSheet.create({
  meters: { flexDirection: 'row', gap: SPACE.md },
});
