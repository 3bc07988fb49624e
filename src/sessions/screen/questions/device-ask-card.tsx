import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { DEVICE_ASK_ALLOW, DEVICE_ASK_DENY, DEVICE_ASK_WHY, deviceAskQuestion } from '@/data/devices/ask-words';
import { useDecideDeviceAsk } from '@/data/devices/changes';
import { deviceAsksQuery } from '@/data/devices/queries';
import { AnswerKeys, AskCard } from '@/sessions/rows/asks/ask-card';
import { useTapsHeldFor } from '@/ui/components/keys/tap-shield';
import { Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

/** The session asks whether it may work on another computer. */
export function DeviceAskCard({ threadId }: { threadId: string }) {
  const { data: asks = [] } = useQuery({ ...deviceAsksQuery(threadId), subscribed: useFocused() });
  const { mutateAsync, error, variables } = useDecideDeviceAsk(threadId);
  const open = asks.filter(({ state }) => state === 'asked');
  useTapsHeldFor(open.map(({ machine_id }) => machine_id).join());
  if (open.length === 0) return null;
  return (
    <View testID="device-ask" style={styles.asks}>
      {open.map(({ machine_id: machineId, computer }) => (
        <AskCard
          key={machineId}
          testID={`device-ask-${machineId}`}
          icon="smartphone"
          head={deviceAskQuestion(computer)}
          variant="strong"
          warning
        >
          <Txt variant="caption" tone="muted">
            {DEVICE_ASK_WHY}
          </Txt>
          <AnswerKeys
            yes={{ label: DEVICE_ASK_ALLOW, testID: `device-ask-yes-${machineId}` }}
            no={{ label: DEVICE_ASK_DENY, testID: `device-ask-no-${machineId}` }}
            small
            error={variables?.machineId === machineId ? error : null}
            onAnswer={(allow) => mutateAsync({ machineId, allow })}
          />
        </AskCard>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  asks: { gap: SPACE.sm },
});
