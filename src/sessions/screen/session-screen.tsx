// One agent session, live. This frame holds what its parts share. Each part reads for itself what only it draws. So a
// streamed word draws the tail, an event draws its row, and a letter draws the composer.
import { usePrefetchQuery, useQuery, useQueryClient } from '@tanstack/react-query';
import { useRef } from 'react';

import { isGone } from '@/core/hub/client/api-error';
import { threadLogQuery } from '@/core/hub/threads/log';
import { listedThread, nextPromptsQuery, threadQuery } from '@/core/hub/threads/queries';
import { isBusy } from '@/core/session/session-state';
import { planStrip } from '@/data/sessions/plan-progress';
import { useSessionPlan } from '@/data/sessions/use-session-plan';
import type { ConversationHandle } from '@/ui/components/conversation/conversation-list';
import { Screen } from '@/ui/components/pages/screen';
import { useListening } from '@/ui/hooks/use-on-screen';

import { useChief } from './chief/use-chief';
import { RowSurroundings } from './log/row-surroundings';
import { SessionLog } from './log/session-log';
import { useConversation } from './log/use-conversation';
import { SessionSheets } from './sheets/session-sheets';
import { useOpenSheet } from './sheets/use-open-sheet';
import { BottomStack } from './stack/bottom-stack';
import { ChiefTop } from './top/chief-top';
import { SessionTop } from './top/session-top';
import { useFixture } from './use-fixture';
import { useSessionCalls } from './use-session-calls';
import { useViewing } from './use-viewing';

interface SessionViewProps {
  id: string;
  /** The number of the event to open at. Without one the session opens at its end. */
  at?: string;
  /** The page of the session's sheet to open with. */
  sheet?: string;
  /** The project whose Chief talks in this session. */
  chief?: string;
  fixture?: string;
}

export function SessionView({ id, at, sheet: page, chief: chiefParam, fixture }: SessionViewProps) {
  const client = useQueryClient();
  // Before anything else is asked for, as the conversation waits for both.
  usePrefetchQuery(threadLogQuery(client, id));
  usePrefetchQuery(nextPromptsQuery(id));
  const { data, error: threadError } = useQuery({ ...threadQuery(id), subscribed: useListening() });
  // Only a session that is gone is taken off the screen. Any other failure may pass.
  const thread = isGone(threadError) ? undefined : (data ?? listedThread(client, id));
  const { data: question, error: logError } = useConversation(id, (all) => all.question);
  const { data: forkSeq } = useConversation(id, (all) => all.forkSeq);
  const chief = useChief(thread, chiefParam);
  const calls = useSessionCalls(id);
  const { sheet, used, open, close } = useOpenSheet(page);
  const keepUnread = useViewing(id, thread);
  const { samplePlan, autoAsk } = useFixture(fixture, id, thread, open);
  const sessionPlan = useSessionPlan(id);
  const plan = samplePlan ?? sessionPlan;
  const strip = planStrip(plan, thread?.todos);
  const list = useRef<ConversationHandle>(null);

  return (
    <Screen testID="session">
      {chief.chat?.chief ? (
        <ChiefTop chat={chief.chat} chief={chief.chat.chief} loaded={thread !== undefined} open={open} />
      ) : (
        <SessionTop id={id} thread={thread} chiefProject={chief.project} open={open} />
      )}
      <RowSurroundings
        id={id}
        thread={thread}
        working={thread !== undefined && isBusy(thread.state)}
        hasPlan={strip !== null}
        open={open}
      >
        <SessionLog
          ref={list}
          id={id}
          at={at ? Number(at) : undefined}
          state={thread?.state}
          ready={thread !== undefined && !chief.loading}
          missing={thread ? null : threadError}
          hasPlan={strip !== null}
        >
          <BottomStack
            thread={thread}
            // That a session is gone stands in the place of its rows.
            readError={isGone(threadError) ? null : (threadError ?? logError)}
            question={question}
            strip={strip}
            chief={chief}
            calls={calls}
            open={open}
            onSent={() => list.current?.toNewest()}
          />
        </SessionLog>
        {thread && used && (
          <SessionSheets
            thread={thread}
            sheet={sheet}
            open={open}
            close={close}
            calls={calls}
            plan={plan}
            chief={chief.project !== undefined}
            forkSeq={forkSeq}
            keepUnread={keepUnread}
            autoAsk={autoAsk}
          />
        )}
      </RowSurroundings>
    </Screen>
  );
}
