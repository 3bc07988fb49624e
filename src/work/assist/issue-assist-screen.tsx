import { useLayoutEffect, useState } from 'react';

import { seedDraft, setDraft } from '@/common/drafts/drafts';
import { withUndo } from '@/common/drafts/kept-form';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';

import { AssistConversation } from './assist-conversation';
import { ASSIST_DRAFTS } from './assist-drafts';
import { AssistStartForm } from './start/assist-start-form';
import { ASSIST_TITLE } from './words';

interface IssueAssistScreenProps {
  projectParam?: string;
  /** The first words. Any link can bring some, so they wait while the box has words of the person's own. */
  textParam?: string;
  /** Where the first words come from. */
  sourceParam?: string;
}

/** From a few words to filed issues: first the form, then in its place the conversation with the assistant. */
export function IssueAssistScreen({ projectParam, textParam, sourceParam }: IssueAssistScreenProps) {
  const [assistId, setAssistId] = useState<string>();

  const draftKey = ASSIST_DRAFTS.start(projectParam);
  const [firstWords] = useState(textParam);
  const [waiting, setWaiting] = useState<string>();
  useLayoutEffect(() => seedDraft(draftKey, firstWords, setWaiting), [draftKey, firstWords]);

  function startAfresh(text: string) {
    withUndo(draftKey, () => setDraft(draftKey, { text, attachments: [], seed: text }));
    setWaiting(undefined);
  }

  function show(id: string) {
    holdTaps();
    setAssistId(id);
  }

  return (
    <Screen testID="issue-assist">
      <ScreenHeader title={ASSIST_TITLE} subtitle={assistId && 'Read-only: it drafts, you create'} parent="/work" />
      {assistId ? (
        <AssistConversation assistId={assistId} />
      ) : (
        <AssistStartForm
          draftKey={draftKey}
          projectParam={projectParam}
          sourceParam={waiting ? undefined : sourceParam}
          onStartAfresh={waiting ? () => startAfresh(waiting) : undefined}
          onStarted={show}
        />
      )}
    </Screen>
  );
}
