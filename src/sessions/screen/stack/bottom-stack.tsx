// What stands under the conversation: why it does not go on, what the agent works through, and the composer or the
// agent's question.
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { latestFailure } from '@/core/hub/changes/latest-failure';
import { isToldAsLoss } from '@/core/hub/reads/failed-reads';
import { movingStripText } from '@/core/session/asks/device-move';
import type { ThreadLog } from '@/core/session/log/log-event';
import type { PermissionItem } from '@/core/session/log/log-item';
import { isBusy } from '@/core/session/session-state';
import type { Thread } from '@/core/session/thread';
import { lostTurnLine } from '@/data/chief/chat-words';
import { CHIEF_TEXT } from '@/data/chief/chief-text';
import type { PlanStrip as PlanStripRecord } from '@/data/sessions/plan-progress';
import { useLog } from '@/data/sessions/use-log';
import { QuietLine } from '@/sessions/rows/quiet-line';
import { Boundary } from '@/ui/components/feedback/boundary';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { useDebounced } from '@/ui/hooks/use-debounced';
import { SPACE } from '@/ui/theme/tokens';

import { ChiefNoDevice, ChiefQueuedNote } from '../chief/chief-notes';
import { canSteer, composerMode } from '../composer-mode';
import { DeviceAskCard } from '../questions/device-ask-card';
import { QuestionCard } from '../questions/question-card';
import { useSettledAnswers } from '../questions/use-settled-answers';
import { useMachineOf } from '../use-machine-of';

import { PlanStrip } from './plan-strip';
import type { SessionComposerProps } from './session-composer';
import { SessionComposer } from './session-composer';
import { SessionStrip } from './session-strip';
import { ContinueWait, LimitWait, OfflineStop } from './waits';

interface LoadedStackProps extends Omit<SessionComposerProps, 'mode' | 'onStop'> {
  question: PermissionItem | undefined;
  strip: PlanStripRecord | null;
  readError: Error | null;
}

type BottomStackProps = Omit<LoadedStackProps, 'thread'> & { thread: Thread | undefined };

export function BottomStack({ thread, readError, ...stack }: BottomStackProps) {
  const failure = latestFailure(...Object.values(stack.calls), stack.chief);
  // Of two with the same words, the read's notice stays: it offers "Try again".
  const isRepeated = !isToldAsLoss(readError) && readError?.message === failure?.message;
  return (
    <View testID="session-stack" style={styles.stack}>
      <ErrorNotice error={readError} />
      {!isRepeated && <ErrorNotice error={failure} />}
      {thread && <LoadedStack thread={thread} readError={readError} {...stack} />}
    </View>
  );
}

/** How long the box waits for a question. On a line that hangs, it may be a minute before that cannot be read. */
const QUESTION_MS = 5000;

const isCompacting = ({ compacting }: ThreadLog) => compacting;

function LoadedStack({ thread, readError, question, strip, chief, calls, open, onSent }: LoadedStackProps) {
  const { id, state, moving_to } = thread;
  const { chat } = chief;
  const machine = useMachineOf(thread);
  const compacting = useLog(id, isCompacting);
  const steerable = canSteer(thread, machine, compacting ?? false);
  // The log brings the question, which would take the box from somebody who has begun to write. A box that is there stays.
  const [hasBox, setHasBox] = useState(false);
  const isLate = useDebounced(true, QUESTION_MS, false);
  if (!hasBox && (state !== 'waiting' || compacting !== undefined || readError || isLate)) setHasBox(true);
  // The hub takes messages for a Chief even while its device is away.
  const mode = composerMode(chief.project && state === 'offline' ? 'idle' : state, steerable);
  const onStop = mode?.canStop ? () => calls.interrupt.run() : undefined;
  const working = isBusy(state);
  const asked = state === 'offline' ? undefined : question;
  useSettledAnswers(id, question?.key ?? (state === 'waiting' || state === 'offline' ? undefined : ''));
  const lostTurn = chat && lostTurnLine(chat);
  const readOnly = chat?.can_write ? undefined : chat?.chief;
  // When somebody takes the right away, there may be words in the box. So it stays, and the hub refuses what is sent.
  const [couldWrite, setCouldWrite] = useState(false);
  if (chat?.can_write && !couldWrite) setCouldWrite(true);

  return (
    <>
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.notes} contentContainerStyle={styles.gaps}>
        <LimitWait thread={thread} />
        <ContinueWait thread={thread} />
        {!!lostTurn && <Notice tone="info" message={lostTurn} />}
        {chat?.chief && chat.can_write && <ChiefNoDevice agentId={chat.chief.agent_id} name={chat.chief.agent_name} />}
        {chief.project ? (
          <ChiefQueuedNote texts={chief.queued} />
        ) : (
          <OfflineStop thread={thread} device={machine?.name} />
        )}
        {!!moving_to && (
          <QuietLine
            testID="move-strip"
            icon="machine"
            tone="accent"
            text={movingStripText(moving_to, thread.moving_step ?? '')}
          />
        )}
        {strip && <PlanStrip strip={strip} live={working} onPress={() => open({ kind: 'page', page: 'plan' })} />}
        <SessionStrip threadId={id} withTodos={!strip} working={working} />
        {!thread.archived_at && <DeviceAskCard threadId={id} />}
      </ScrollView>
      {asked && (
        <Boundary key={asked.requestId}>
          <QuestionCard thread={thread} question={asked} answer={calls.answer.run} onStop={onStop} />
        </Boundary>
      )}
      {readOnly && <Notice tone="info" message={CHIEF_TEXT.readOnly(readOnly.agent_name)} />}
      {mode &&
        hasBox &&
        (!readOnly || couldWrite) &&
        // When the agent no longer waits for the answer, the person can only go on with a message.
        !(asked && working) && (
          <SessionComposer
            thread={thread}
            mode={mode}
            chief={chief}
            calls={calls}
            open={open}
            onStop={onStop}
            onSent={onSent}
          />
        )}
    </>
  );
}

const styles = StyleSheet.create({
  // Above a keyboard not everything may fit. The notes give way first, then a question, then the composer's lists: what
  // is at the bottom, with the keys, stays in reach.
  stack: {
    flexShrink: 1,
    justifyContent: 'flex-end',
    gap: SPACE.sm,
    paddingHorizontal: SPACE.md,
    paddingBottom: SPACE.sm,
  },
  // If the notes could be higher than the whole stack, Android would no longer shrink them, nor anything below them.
  notes: { flexGrow: 0, flexShrink: 1e6, maxHeight: '100%' },
  gaps: { gap: SPACE.sm },
});
