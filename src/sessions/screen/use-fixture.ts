import { useEffect, useState } from 'react';

import type { Thread } from '@/core/session/thread';
import { samplePlan } from '@/data/sessions/agents/sample-plan';
import { TEST_BUILD } from '@/shell/test-build';
import { showToast } from '@/ui/components/feedback/toasts';

import { useConversation } from './log/use-conversation';
import type { OpenSheet } from './sheets/use-open-sheet';

/** Lets a route ask for a state of the screen that would take many taps to reach. Only in test builds. */
export function useFixture(asked: string | undefined, id: string, thread: Thread | undefined, open: OpenSheet) {
  const fixture = TEST_BUILD ? asked : undefined;
  const [opened] = useState(Date.now);

  const title = fixture === 'undo' ? thread?.title : undefined;
  useEffect(() => {
    if (title) showToast(`Archived “${title}”`, 'success', { label: 'Undo', onPress: () => {} });
  }, [title]);

  const { data: reply } = useConversation(id, ({ rows }) =>
    fixture === 'ask' ? rows.findLast((row) => row.kind === 'agent') : undefined,
  );
  useEffect(() => {
    if (reply) open({ kind: 'message', row: reply });
  }, [reply, open]);

  return { samplePlan: fixture === 'plan' ? samplePlan(opened) : undefined, autoAsk: fixture === 'ask' };
}
