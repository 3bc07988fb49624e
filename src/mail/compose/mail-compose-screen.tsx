import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { View } from 'react-native';
import { useStore } from 'zustand';

import { ChangedMeanwhile } from '@/common/drafts/kept-note';
import { isGone } from '@/core/hub/client/api-error';
import { mailboxesQuery } from '@/data/mail/queries';
import type { Mailbox } from '@/data/mail/records';
import { MailFileLine } from '@/mail/thread/mail-files';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { failureOf } from '@/ui/components/feedback/query-states';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { Key } from '@/ui/components/keys/key';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Txt } from '@/ui/components/text/txt';

import { BodyField, Field, FromLine } from './compose-fields';
import { ComposeHeader, TITLES } from './compose-header';
import { changeOf } from './draft-fields';
import type { DraftSaver } from './draft-saver';
import type { OpenedDraft } from './draft-visit';
import { forgetUnsaved, useDraftSaver, useOpenedDraft } from './draft-visit';

/** Writes and sends a draft that the hub has already. Made anew for each `id`. */
export function MailComposeScreen({ id }: { id: string }) {
  const opened = useOpenedDraft(id);
  const boxes = useQuery(mailboxesQuery);
  // The choice counts only for that version of the draft about which the person was asked.
  const [chosen, setChosen] = useState<{ asked?: OpenedDraft; draft: OpenedDraft }>();
  const shown = chosen && chosen.asked === opened.data ? chosen.draft : opened.data;

  // Only a mail that was leaving is read again.
  const sent = shown && isGone(opened.error);
  if (shown && boxes.data && !shown.changedElsewhere && !sent) {
    const { mailboxes } = boxes.data;
    return <ComposeForm key={opened.dataUpdatedAt} opened={shown} mailboxes={mailboxes} onReopen={opened.refetch} />;
  }
  const error = failureOf(opened, boxes);
  return (
    <Screen>
      <ScreenHeader divider title={TITLES.new} />
      <ScrollPage onRefresh={() => [opened.refetch(), boxes.refetch()]}>
        {shown?.changedElsewhere ? (
          <WhoseWords opened={shown} onChoose={(draft) => setChosen({ asked: opened.data, draft })} />
        ) : sent ? (
          <Notice tone="success" message="The mail was sent." />
        ) : error ? (
          <ErrorNotice error={error} />
        ) : (
          <SkeletonRows rows={4} />
        )}
      </ScrollPage>
    </Screen>
  );
}

function WhoseWords({ opened, onChoose }: { opened: OpenedDraft; onChoose: (draft: OpenedDraft) => void }) {
  const { draft, unsaved } = opened;
  function take() {
    forgetUnsaved(draft.id);
    onChoose({ draft });
  }
  return (
    <>
      <ChangedMeanwhile
        theirs={`${draft.subject}\n${draft.body}`}
        onTake={take}
        onKeep={() => onChoose({ draft, unsaved })}
      />
      <Txt variant="caption" tone="muted">
        Yours
      </Txt>
      <Txt variant="small">{unsaved && `${unsaved.subject}\n${unsaved.body}`}</Txt>
    </>
  );
}

interface ComposeFormProps {
  opened: OpenedDraft;
  mailboxes: Mailbox[];
  onReopen: () => void;
}

function ComposeForm({ opened, mailboxes, onReopen }: ComposeFormProps) {
  const { draft, isNew } = opened;
  const saver = useDraftSaver(opened, onReopen);
  const [copies, setCopies] = useState(() => {
    const { cc, bcc } = saver.store.getState().fields;
    return cc + bcc !== '';
  });

  return (
    <Screen>
      <ComposeHeader draft={draft} senders={mailboxes.filter(({ can_send }) => can_send)} saver={saver} />
      <ScrollPage>
        {draft.state === 'failed' && !!draft.error && <Notice message={`Not sent: ${draft.error}`} />}
        <View>
          <FromLine saver={saver} mailboxes={mailboxes} />
          <Field
            testID="mail-to"
            saver={saver}
            name="to"
            label="To"
            trailing={
              !copies && (
                <Key testID="mail-copies" label="Cc Bcc" kind="quiet" size="sm" onPress={() => setCopies(true)} />
              )
            }
          />
          {copies && <Field testID="mail-cc" saver={saver} name="cc" label="Cc" />}
          {copies && <Field testID="mail-bcc" saver={saver} name="bcc" label="Bcc" />}
          <Field testID="mail-subject" saver={saver} name="subject" label="Subject" />
        </View>
        <Problem saver={saver} />
        <BodyField saver={saver} answer={draft.kind !== 'new'} isNew={isNew} />
        {draft.attachments.map((file) => (
          <MailFileLine key={file.id} file={file} />
        ))}
      </ScrollPage>
    </Screen>
  );
}

/**
 * Stands under the lines. It comes and goes with every address that is typed, and above them it would push them about.
 */
function Problem({ saver }: { saver: DraftSaver }) {
  const problem = useStore(saver.store, ({ fields }) => changeOf(fields).problem);
  return !!problem && <Notice tone="warning" message={problem} />;
}
