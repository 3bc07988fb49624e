/*
 * Shows the health of one device and keeps its relative times moving while the screen has focus.
 * The query supplies the report and useNow supplies the clock, and the header and the report body
 * are both worded from these two. The title and subtitle must do without data at first, so the
 * title falls back to a general one and the subtitle stays out. Pulling the page down fetches the
 * report again.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { HEALTH_LABELS } from '@/data/vitals/health';
import { deviceVitalsQuery } from '@/data/vitals/queries';
import type { VitalsReport } from '@/data/vitals/records';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { Notice } from '@/ui/components/feedback/notice';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useNow } from '@/ui/hooks/use-now';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { HealthDot } from './health-dot';
import { ReadingSections } from './reading-sections';
import { openAlerts, statusLine } from './vitals-words';

/**
 * In milliseconds. The ages on this screen are worded from this clock, so they can grow although
 * no new report has come in.
 */
const CLOCK_MS = 5000;

export function DeviceVitalsScreen({ machineId }: { machineId: string }) {
  const focused = useFocused();
  const vitals = useQuery({ ...deviceVitalsQuery(machineId), subscribed: focused });
  // The same now goes to the status line and to the alerts, so both count from one instant. It
  // takes the same focus flag as the query.
  const now = useNow(CLOCK_MS, focused);
  return (
    <Screen testID="device-vitals">
      <ScreenHeader
        title={vitals.data?.machine.name ?? 'Device health'}
        subtitle={vitals.data && statusLine(vitals.data, now)}
        parent="/vitals"
      />
      <ScrollPage onRefresh={vitals.refetch}>
        <QueryState query={vitals} rows={5}>
          {(report) => <Report report={report} now={now} />}
        </QueryState>
      </ScrollPage>
    </Screen>
  );
}

/**
 * Health and open alerts show with or without a reading, since they come from the report itself. A
 * device that is offline but has a reading still gets its sections. Here online only picks the
 * words of the empty state.
 */
function Report({ report, now }: { report: VitalsReport; now: number }) {
  const { health, why, alerts, online, reading } = report;
  return (
    <>
      <Surface testID="device-vitals-health" style={styles.health}>
        <HealthDot health={health} />
        <View style={styles.words}>
          <Txt variant="strong">{HEALTH_LABELS[health]}</Txt>
          <Line variant="small" tone="muted" text={why} />
        </View>
      </Surface>
      {openAlerts(alerts, now).map(({ id, title, body, since }) => (
        // A screen reader would read it out anew with each minute that it lasts.
        <Notice key={id} failed={false} title={title} message={`${body} · ${since}`} />
      ))}
      {reading ? (
        <ReadingSections report={report} reading={reading} />
      ) : (
        <EmptyState
          icon="gauge"
          title="No vitals yet"
          body={
            online
              ? 'This device has not sent a reading yet. It does within a minute of connecting.'
              : 'This device has not sent a reading. Its figures show here once it is online.'
          }
        />
      )}
      <Caption>Alerts and their limits are set on the web or desktop app.</Caption>
    </>
  );
}

const styles = StyleSheet.create({
  health: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md, padding: SPACE.lg },
  words: { flex: 1 },
});
