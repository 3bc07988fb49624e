import { useLayoutEffect, useState } from 'react';

import { detach } from '@/common/drafts/attach';
import { draftOf, fillDraft } from '@/common/drafts/drafts';
import { Screen } from '@/ui/components/screen';
import { ScreenHeader } from '@/ui/components/screen-header';
import { holdTaps } from '@/ui/components/tap-shield';

import { AssistConversation } from './assist-conversation';
import { ASSIST_DRAFTS } from './assist-drafts';
import { AssistStartForm } from './start/assist-start-form';
import { ASSIST_TITLE } from './words';

interface IssueAssistScreenProps {
  projectParam?: string;
  /** Words to start from, in place of whatever was left unsent. */
  textParam?: string;
  /** Where they come from. */
  sourceParam?: string;
}

/** From a few words to filed issues: first the form, then in its place the conversation with the assistant. */
export function IssueAssistScreen({ projectParam, textParam, sourceParam }: IssueAssistScreenProps) {
  const [assistId, setAssistId] = useState<string>();

  const [firstWords] = useState(textParam);
  useLayoutEffect(() => {
    if (!firstWords) return;
    for (const { key } of draftOf(ASSIST_DRAFTS.start).attachments) detach(ASSIST_DRAFTS.start, key);
    fillDraft(ASSIST_DRAFTS.start, firstWords);
  }, [firstWords]);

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
        <AssistStartForm projectParam={projectParam} sourceParam={sourceParam} onStarted={show} />
      )}
    </Screen>
  );
}
