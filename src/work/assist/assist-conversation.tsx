/*
 * Shows one conversation with the assistant from its cached record, together with forms that the
 * person edits on top of the proposal. The outer component subscribes to the record and owns the
 * form state, and the inner one is mounted only while there is a record. Objection cards, the
 * reply box and the keys at the foot all go through the actions hook, which gets the record and
 * the form state. Record and forms are separate on purpose: the record is replaced by reads, and
 * the forms have to survive that.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { FoundWords } from '@/common/drafts/kept-note';
import { hasStopped } from '@/data/assists/polling';
import { issueAssistQuery } from '@/data/assists/queries';
import type { IssueAssistRecord } from '@/data/assists/records';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { Key } from '@/ui/components/keys/key';
import { SettingSwitch } from '@/ui/components/keys/setting-switch';
import { useTapsHeldFor } from '@/ui/components/keys/tap-shield';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { AssistDraftCard } from './assist-draft-card';
import { AssistMessages } from './assist-messages';
import { AssistObjectionCard } from './assist-objection-card';
import { AssistReply } from './assist-reply';
import { createLabel } from './forms';
import { conversationFiles } from './message-text';
import { CREATE, DISCARD } from './objections';
import { useAssistActions } from './use-assist-actions';
import type { AssistForms } from './use-assist-forms';
import { useAssistForms } from './use-assist-forms';
import { assistBusyReason, attachFilesLabel, usageLine, workingLine } from './words';

/** What was said, the drafts to edit, and the keys that file them. */
export function AssistConversation({ assistId }: { assistId: string }) {
  // The query is subscribed only while the screen is focused. A covered screen gets no updates,
  // and its record then counts as unused for the cache, which may drop it.
  const { data: assist, error, refetch } = useQuery({ ...issueAssistQuery(assistId), subscribed: useFocused() });
  // The forms are kept here, so they stay after a failed read. They also outlast the record, which the cache drops when
  // the screen was covered for long.
  const state = useAssistForms(assistId, assist);
  // Data is asked for before the error. After a failed refresh the old conversation stays and gets
  // the error as a notice, and the error stands alone only when there is nothing to show.
  return (
    <ScrollPage testID="assist-conversation" keyBelow onRefresh={refetch}>
      {assist ? (
        <Conversation assist={assist} error={error} state={state} />
      ) : error ? (
        <ErrorNotice error={error} />
      ) : (
        <SkeletonRows rows={4} />
      )}
    </ScrollPage>
  );
}

interface ConversationProps {
  assist: IssueAssistRecord;
  error: Error | null;
  state: AssistForms;
}

/**
 * Mounted only with a record, so its hooks can rely on one. If the record is dropped, everything
 * held in here is lost, which is why the form state comes in from outside.
 */
function Conversation({ assist, error, state }: ConversationProps) {
  const { forms, attach, setAttach } = state;
  const files = conversationFiles(assist).length;
  // The switch is drawn only when the conversation has files, but its value may stay on without
  // any, so both are checked. The `failure` of an action goes before the read error, because a
  // single notice shows one of them.
  const { act, busy, send, creating, failure } = useAssistActions(assist, state, attach && files > 0);
  const { proposal, proposals, created } = assist;
  // The value changes with the number of proposals. A new proposal can move cards and keys under a
  // finger that is about to tap.
  useTapsHeldFor(String(proposals ?? ''));
  const open = assist.state === 'open';
  // With no form picked there is nothing to file, and the create key is disabled.
  const picked = forms.filter((form) => form.picked).length;
  const working = workingLine(assist);
  // Holds back only what creates issues: the create key, and through `createOff` one key of the
  // objection cards. Replying and discarding stay possible while there is a reason to wait.
  const waitReason = assistBusyReason(assist);
  return (
    <>
      <AssistMessages messages={assist.messages} />
      <Line testID="assist-working" variant="small" tone="muted" text={working && `● ${working}`} />
      {!!proposal?.question && <Notice tone="info" message={proposal.question} />}
      {proposal?.objections.map((objection, at) => (
        <AssistObjectionCard
          key={at}
          objection={objection}
          draftCount={forms.length}
          busy={busy || !open}
          createOff={!!waitReason}
          onAction={act}
        />
      ))}
      {open && state.found && <FoundWords onStartAfresh={state.startAfresh} />}
      <DraftCards assist={assist} {...state} />
      <StillToCome assist={assist} drafted={forms.length > 0} />
      {created.length > 0 && (
        <Line variant="small" tone="success" text={`Created ${created.map(({ ref }) => ref).join(', ')}`} />
      )}
      <ErrorNotice error={failure ?? error} />
      {open && (
        <>
          <AssistReply assistId={assist.id} working={assist.working} onSend={send} />
          {files > 0 && <AttachSwitch label={attachFilesLabel(files, picked)} value={attach} onChange={setAttach} />}
          <Line variant="small" tone="muted" text={waitReason} />
          <View style={styles.foot}>
            <Key label="Discard" kind="quiet" disabled={busy} onPress={() => act(DISCARD)} />
            <Key
              testID="assist-create"
              label={createLabel(forms)}
              kind="primary"
              icon="plus"
              busy={creating}
              disabled={busy || !!waitReason || picked === 0}
              onPress={() => act(CREATE)}
            />
          </View>
        </>
      )}
      <Line variant="caption" tone="faint" text={usageLine(assist.usage, assist.provider, assist.model)} />
    </>
  );
}

/**
 * Fills the gap when the assistant has not delivered: a warning if it has stopped, a faint promise
 * if a draft can still come, otherwise nothing.
 */
function StillToCome({ assist, drafted }: { assist: IssueAssistRecord; drafted: boolean }) {
  const { state, messages, proposal } = assist;
  // A question counts as something delivered, so neither line appears just because there are no
  // forms beside it.
  const nothingYet = !drafted && !proposal?.question;
  // A stop matters when there is no result, or when the last message is the person's and so has no
  // answer. For example, a stopped session with two drafts and a last message by the assistant
  // gives no warning, but the same one with a last message by the person does. An empty list of
  // messages has no last role and leaves the decision to `nothingYet`.
  if (hasStopped(assist) && (nothingYet || messages.at(-1)?.role === 'person')) {
    return <Notice tone="warning" message="The assistant stopped. Write again to go on, or discard it." />;
  }
  return (
    nothingYet &&
    state === 'open' && (
      <Line variant="small" tone="faint" text="The draft appears here as soon as the assistant has one." />
    )
  );
}

/**
 * Draws one card for each form, not for each draft, so a form that was dropped from the proposal
 * still has its card. A stale form gets neither draft nor error, since what is found at its place
 * or under its key could belong to another draft.
 */
function DraftCards({ assist, forms, errors, edit, pick }: AssistForms & { assist: IssueAssistRecord }) {
  const { project_id, proposal } = assist;
  // Forms and drafts belong together by their place. A form whose draft was dropped can have the key of another one.
  return forms.map((form, index) => (
    <AssistDraftCard
      key={index}
      index={index}
      form={form}
      draft={form.stale ? undefined : proposal?.drafts[index]}
      projectId={project_id}
      several={forms.length > 1}
      starts={proposal?.starts}
      error={form.stale ? undefined : errors[form.key]}
      onChange={(field, value) => edit(index, field, value)}
      onPick={(picked) => pick(index, picked)}
    />
  ));
}

/**
 * The label is drawn as text and also passed on to the switch with the other props, so both have
 * the same words.
 */
const AttachSwitch = (props: { label: string; value: boolean; onChange: (value: boolean) => void }) => (
  <Surface kind="flat" style={styles.attach}>
    <Txt variant="small" style={styles.attachLabel}>
      {props.label}
    </Txt>
    <SettingSwitch {...props} />
  </Surface>
);

const styles = StyleSheet.create({
  attach: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md, padding: SPACE.md },
  attachLabel: { flex: 1 },
  foot: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: SPACE.sm },
});
