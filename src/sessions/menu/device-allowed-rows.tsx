/*
 * Lists the computers whose ask for this session stands at "allowed", and lets the person end each
 * permission from its row. A press sends the row's `machine_id` through one shared guard to the
 * mutation, and the mutation's own variables then tell which row is busy. Nothing is drawn while
 * no computer is allowed.
 */
import { useQuery } from '@tanstack/react-query';
import { View } from 'react-native';

import {
  DEVICE_ALLOWED_HINT,
  DEVICE_ALLOWED_REMOVE,
  DEVICE_ALLOWED_TITLE,
  deviceAllowedWords,
} from '@/data/devices/ask-words';
import { useForgetDeviceAsk } from '@/data/devices/changes';
import { deviceAsksQuery } from '@/data/devices/queries';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { SheetRows } from '@/ui/components/sheets/sheet';
import { Caption } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';

/** The other computers on which the session may work, each with a key that ends the permission. */
export function DeviceAllowedRows({ threadId }: { threadId: string }) {
  // Without data the list is empty, so loading and a failed first load look the same as having no
  // allowed computer.
  const allowed = useQuery(deviceAsksQuery(threadId)).data?.filter(({ state }) => state === 'allowed') ?? [];
  const forget = useForgetDeviceAsk(threadId);
  // `mutateAsync` gives the guard a promise to wait for. With computers "a" and "b", removing "a"
  // makes `removing` true and `forget.variables` "a": the key of "a" shows busy, and both keys are
  // disabled.
  const [remove, removing] = useOnce(forget.mutateAsync);
  if (allowed.length === 0) return null;
  return (
    <>
      <View testID="device-allowed">
        <SectionHeader label={DEVICE_ALLOWED_TITLE} />
        <SheetRows>
          {allowed.map(({ machine_id, computer }) => (
            <ListRow
              key={machine_id}
              icon="monitor"
              title={deviceAllowedWords(computer)}
              titleLines={3}
              trailing={
                <Key
                  testID={`device-allowed-remove-${machine_id}`}
                  label={DEVICE_ALLOWED_REMOVE}
                  accessibilityLabel={`${DEVICE_ALLOWED_REMOVE}: ${deviceAllowedWords(computer)}`}
                  kind="quiet"
                  size="sm"
                  busy={removing && forget.variables === machine_id}
                  disabled={removing}
                  onPress={() => remove(machine_id)}
                />
              }
            />
          ))}
        </SheetRows>
        <Caption>{DEVICE_ALLOWED_HINT}</Caption>
      </View>
      <ErrorNotice error={forget.error} />
    </>
  );
}
