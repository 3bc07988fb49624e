// The three things that hold a session up: its plan's limit, a restart of its device, and a device that is away.
import { useQuery } from '@tanstack/react-query';

import { useInterruptThread, useSwitchThread } from '@/core/hub/threads/changes';
import { formatDateTime } from '@/core/hub/time-words';
import { useCancelLimitWait } from '@/core/hub/usage/changes';
import { limitWaitQuery } from '@/core/hub/usage/queries';
import type { Thread } from '@/core/session/thread';
import { QuietLine } from '@/sessions/rows/quiet-line';
import { toastError } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { Txt } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';

import { OFFLINE_STOP_LABEL, offlineStop, offlineStopKept, offlineStopWhy } from './offline-stop';
import { WaitBox } from './wait-box';

export function LimitWait({ thread: { id, provider } }: { thread: Thread }) {
  const { data: wait } = useQuery(limitWaitQuery(id));
  const { mutateAsync: switchThread } = useSwitchThread(id);
  const { mutateAsync: cancelWait } = useCancelLimitWait(id);
  const [switchTo, switching] = useOnce((account: string) => switchThread({ provider, account }).catch(toastError));
  const [cancel, cancelling] = useOnce(() => cancelWait().catch(toastError));
  if (!wait?.limited || !wait.limited_until) return null;

  const { limited_until, resume_at, switch_to = [] } = wait;
  return (
    <WaitBox
      testID="limit-wait"
      tone="warning"
      head={{ icon: 'gauge', text: "The plan's limit stopped this session" }}
      keys={
        (switch_to.length > 0 || !!resume_at) && (
          <>
            {switch_to.map(({ account, label }) => (
              <Key
                key={account}
                testID={`limit-switch-${account}`}
                label={`Switch to ${label}`}
                size="sm"
                busy={switching}
                onPress={() => switchTo(account)}
              />
            ))}
            {!!resume_at && (
              <Key
                testID="limit-cancel"
                label="Don't go on by itself"
                kind="quiet"
                size="sm"
                busy={cancelling}
                onPress={cancel}
              />
            )}
          </>
        )
      }
    >
      <Txt variant="small">
        {resume_at
          ? `It goes on by itself at ${formatDateTime(resume_at)}.`
          : `The limit resets at ${formatDateTime(limited_until)}.`}
      </Txt>
    </WaitBox>
  );
}

export function ContinueWait({ thread: { id, continue_at, continue_device } }: { thread: Thread }) {
  const { mutateAsync: interrupt } = useInterruptThread(id);
  const [stop, stopping] = useOnce(() => interrupt().catch(toastError));
  if (!continue_at) return null;
  return (
    <WaitBox
      testID="continue-wait"
      head={{ icon: 'refresh', text: 'Continuing after the restart…' }}
      keys={<Key testID="continue-stop" label="Stop" kind="quiet" size="sm" busy={stopping} onPress={stop} />}
    >
      <Txt variant="small">
        {`Orvane on ${continue_device || 'its device'} restarted in the middle of this turn; it goes on by itself in a moment, in the same conversation.`}
      </Txt>
    </WaitBox>
  );
}

/** `device` is the name of the session's computer. */
export function OfflineStop({ thread, device }: { thread: Thread; device?: string }) {
  const offer = offlineStop(thread);
  if (offer === 'offer') return <StopOffer id={thread.id} device={device} />;
  return offer && <QuietLine testID="offline-stop-kept" icon="stop" text={offlineStopKept(device)} />;
}

/** The stop belongs to this offer and ends with it. So the key works again the next time that the device goes away. */
function StopOffer({ id, device }: { id: string; device?: string }) {
  const { mutateAsync: interrupt, isSuccess } = useInterruptThread(id);
  const [stop, stopping] = useOnce(() => interrupt().catch(toastError));
  return (
    <WaitBox
      testID="offline-stop-box"
      keys={
        <Key
          testID="offline-stop"
          icon="stop"
          label={OFFLINE_STOP_LABEL}
          lines={2}
          kind="quiet"
          size="sm"
          busy={stopping}
          disabled={isSuccess}
          onPress={stop}
        />
      }
    >
      <Txt variant="small">{offlineStopWhy(device)}</Txt>
    </WaitBox>
  );
}
