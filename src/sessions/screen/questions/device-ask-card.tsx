import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { DEVICE_ASK_ALLOW, DEVICE_ASK_DENY, DEVICE_ASK_WHY, deviceAskQuestion } from '@/data/devices/ask-words';
import { useDecideDeviceAsk } from '@/data/devices/changes';
import { deviceAsksQuery } from '@/data/devices/queries';
import { ErrorNotice } from '@/ui/components/errors';
import { Icon } from '@/ui/components/icon';
import { Key } from '@/ui/components/key';
import { Surface } from '@/ui/components/surface';
import { useTapsHeldFor } from '@/ui/components/tap-shield';
import { Txt } from '@/ui/components/txt';
import { VerbatimTxt } from '@/ui/components/verbatim';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** The session asks whether it may work on another computer. */
export function DeviceAskCard({ threadId }: { threadId: string }) {
  const { c } = useTheme();
  const { data: asks = [] } = useQuery({ ...deviceAsksQuery(threadId), subscribed: useFocused() });
  const { mutateAsync, error } = useDecideDeviceAsk(threadId);
  const [decide, deciding] = useOnce((machineId: string, allow: boolean) => mutateAsync({ machineId, allow }));
  const open = asks.filter(({ state }) => state === 'asked');
  useTapsHeldFor(open.map(({ machine_id }) => machine_id).join());
  if (open.length === 0) return null;
  return (
    <View testID="device-ask" style={styles.asks}>
      {open.map(({ machine_id, computer }) => (
        <Surface key={machine_id} kind="flat" style={styles.card}>
          <View style={styles.row}>
            <Icon name="smartphone" color={c['color-warning']} />
            <VerbatimTxt variant="smallStrong" style={styles.words}>
              {deviceAskQuestion(computer)}
            </VerbatimTxt>
          </View>
          <Txt variant="caption" tone="muted">
            {DEVICE_ASK_WHY}
          </Txt>
          <View style={styles.row}>
            <Key
              testID={`device-ask-no-${machine_id}`}
              label={DEVICE_ASK_DENY}
              size="sm"
              disabled={deciding}
              onPress={() => decide(machine_id, false)}
            />
            <Key
              testID={`device-ask-yes-${machine_id}`}
              label={DEVICE_ASK_ALLOW}
              kind="primary"
              size="sm"
              busy={deciding}
              onPress={() => decide(machine_id, true)}
            />
          </View>
        </Surface>
      ))}
      <ErrorNotice error={error} />
    </View>
  );
}

const styles = StyleSheet.create({
  asks: { gap: SPACE.sm },
  card: { gap: SPACE.sm, padding: SPACE.md },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: SPACE.sm },
  words: { flex: 1 },
});
