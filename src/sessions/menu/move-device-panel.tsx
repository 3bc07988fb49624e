/*
 * Lets the person pick another computer, shows what would go along, and then hands the session
 * off. The same query is used twice: without a device it gives the possible targets, and with the
 * chosen one it gives the preview. The hand-off key works only with a settled preview and no
 * refusal, so choosing a row always comes first. A finished hand-off shows a toast and calls
 * `onMoving`; a failed one leaves the panel in place with its error.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { conversationText, movesText, osName, staysText } from '@/core/session/asks/device-move';
import { deviceMoveQuery, useMoveToDevice } from '@/data/sessions/moves';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { QueryState } from '@/ui/components/feedback/query-states';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { showToast } from '@/ui/components/feedback/toasts';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { Rows } from '@/ui/components/lists/rows';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { Caption, Detail, Txt } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';

/** Hands the session off to another computer, after both have said what would go along. */
export function MoveDevicePanel({ threadId, onMoving }: { threadId: string; onMoving: () => void }) {
  // While this keeps its first value no device is chosen, the second query stays off and there is
  // no preview.
  const [chosen, setChosen] = useState('');
  const devices = useQuery(deviceMoveQuery(threadId));
  const asked = useQuery({ ...deviceMoveQuery(threadId, chosen), enabled: chosen !== '' });
  const move = useMoveToDevice(threadId);

  // `isFetching` is also true during a refetch over cached data, where a loading flag would be
  // false. The preview is therefore withheld, and the key disabled, until the new answer is in. A
  // failed refetch can leave the old data beside the error, so the preview below checks for the
  // error as well.
  const asking = chosen !== '' && asked.isFetching;
  // The cache may still hold what an earlier look has found, which may no longer be true.
  const preview = chosen !== '' && !asking && !asked.error ? asked.data : undefined;
  // The preview's refusal comes first, and without one the refusal that came with the device list
  // counts. Either one is shown and disables the key.
  const refusal = preview?.refused || devices.data?.refused;

  // The steps run in this order so that the toast and `onMoving` follow only a mutation that
  // succeeded; a rejection skips both. `chosen` is set by then, as the key is disabled without a
  // preview.
  const [handOff, handingOff] = useOnce(async () => {
    await move.mutateAsync({ machine_id: chosen });
    showToast(`Handing off to ${preview?.to?.name ?? 'the device'}…`, 'success');
    onMoving();
  });

  return (
    <>
      <Detail>
        Its code goes along exactly as it is; the same conversation goes on when the agent allows it. Running terminals
        and dev servers do not go along.
      </Detail>
      <QueryState
        query={devices}
        loading={<SkeletonRows rows={2} />}
        isEmpty={({ targets }) => targets.length === 0}
        empty={<Caption>You have no other device. Pair another computer to continue sessions there.</Caption>}
      >
        {({ targets }) => (
          <Surface kind="flat">
            <Rows>
              {targets.map(({ id, name, os, ready, why }) => (
                <ListRow
                  key={id}
                  testID={`move-device-${id}`}
                  icon="machine"
                  title={name}
                  subtitle={ready ? osName(os) : why}
                  disabled={!ready}
                  selected={id === chosen}
                  onPress={() => setChosen(id)}
                />
              ))}
            </Rows>
          </Surface>
        )}
      </QueryState>
      <Line variant="caption" tone="faint" text={asking && 'Asking both devices what would go along…'} />
      {chosen !== '' && <ErrorNotice error={asked.error} />}
      {preview && (
        <>
          <Txt variant="small">{movesText(preview)}</Txt>
          <Detail>{staysText(preview)}</Detail>
          <Detail>{conversationText(preview)}</Detail>
        </>
      )}
      {!!refusal && <Notice message={refusal} />}
      <ErrorNotice error={move.error} />
      <Key
        testID="move-device-go"
        label="Continue there"
        icon="machine"
        kind="primary"
        wide
        busy={handingOff}
        disabled={!preview || !!refusal}
        onPress={handOff}
      />
    </>
  );
}
