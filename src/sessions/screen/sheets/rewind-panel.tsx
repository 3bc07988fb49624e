/*
 * Asks how far to rewind a session, after showing what would be lost. The preview is loaded first,
 * and both rewind keys stay off until it is there. A rewind then runs in a fixed order: the hub
 * goes back, its answer brings the message's text, the text and files return to the draft if that
 * has no words, and the panel reports that it is done.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Draft, DraftFile } from '@/common/drafts/draft';
import { DRAFT_KEYS, draftOf, setDraft } from '@/common/drafts/drafts';
import { attachmentUrl } from '@/core/hub/uploads/attachments';
import type { Attachment } from '@/core/session/attachment';
import type { RewindPreview } from '@/data/sessions/rewinds';
import { rewindPreviewQuery, useRewindThread } from '@/data/sessions/rewinds';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { Skeleton } from '@/ui/components/feedback/skeleton';
import { haptic } from '@/ui/components/keys/haptic';
import { Key } from '@/ui/components/keys/key';
import { Surface } from '@/ui/components/pages/surface';
import { Caps, Caption, Detail, Txt } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { RADIUS, SPACE } from '@/ui/theme/tokens';

import { fileStatus, lostTurns, REWIND } from './message-words';

const FILES_LISTED = 6;

/**
 * White space alone counts as empty, and so does a draft that holds only attachments.
 */
const hasWords = ({ text }: Draft) => text.trim() !== '';

interface RewindPanelProps {
  threadId: string;
  /** The session goes back to just before this message. */
  seq: number;
  /** What was sent with it. */
  files: Attachment[];
  working: boolean;
  onDone: () => void;
  onCancel: () => void;
}

/**
 * Makes a draft's file from one the hub already has: the hub's id serves as key and id, and the
 * address points to the stored file.
 */
const fromHub = ({ id, name, content_type, size }: Attachment): DraftFile => ({
  key: id,
  id,
  name,
  type: content_type,
  size,
  uri: attachmentUrl(id),
});

export function RewindPanel({ threadId, seq, files, working, onDone, onCancel }: RewindPanelProps) {
  // The preview is read anew for each opening, as nobody should decide by an old one.
  const { data, error } = useQuery({ ...rewindPreviewQuery(threadId, seq), gcTime: 0 });
  // A query can keep older data beside its error. Dropping it then keeps the rewind keys off and
  // the outdated list out of sight.
  const preview = error ? undefined : data;
  // The variables of the latest call tell which of the two keys shows itself busy.
  const { mutateAsync, variables, error: failure } = useRewindThread(threadId);

  const draftKey = DRAFT_KEYS.session(threadId);
  // As it is now: the message that comes back fills it.
  const [boxInUse] = useState(() => hasWords(draftOf(draftKey)));

  // The rewind goes on when the sheet is closed, and the words must come back into the box even then.
  const [rewind, rewinding] = useOnce(async (withFiles: boolean) => {
    // When this fails, nothing below runs: the draft stays as it was, the panel stays open and the
    // failure is shown in it.
    const { text } = await mutateAsync({ seq, files: withFiles });
    // Read again after the wait, as the person may have written something since the panel opened.
    // The value taken at the opening only chooses the sentence at the top.
    const draft = draftOf(draftKey);
    // Words in the box are never overwritten. Without words, the message's files go before those
    // already attached: two that were sent and one in the box give three.
    if (!hasWords(draft)) setDraft(draftKey, { text, attachments: [...files.map(fromHub), ...draft.attachments] });
    haptic('success');
    onDone();
  });
  // The key that includes the files has one more condition, that the preview says files can go
  // back.
  const off = working || rewinding || !preview;

  return (
    <>
      <Detail>{boxInUse ? REWIND.boxInUse : REWIND.about}</Detail>
      {working && <Notice tone="warning" message={REWIND.busy} />}
      {preview && <WhatGoes preview={preview} />}
      {!preview && !error && (
        <View accessible accessibilityRole="progressbar" accessibilityLabel={REWIND.loading}>
          <Skeleton height={44} radius={RADIUS.lg} />
        </View>
      )}
      <ErrorNotice error={error} />
      <ErrorNotice error={failure} />
      <Caption>{REWIND.kept}</Caption>
      <Key
        testID="rewind-both"
        label="Conversation and files"
        icon="reopen"
        kind="primary"
        wide
        busy={rewinding && variables?.files === true}
        disabled={off || !preview.files}
        onPress={() => rewind(true)}
      />
      <Key
        testID="rewind-only"
        label="Conversation only"
        wide
        busy={rewinding && variables?.files === false}
        disabled={off}
        onPress={() => rewind(false)}
      />
      <Key testID="rewind-cancel" label="Cancel" kind="quiet" wide onPress={onCancel} />
    </>
  );
}

/**
 * The sentence under the list has three cases: files are listed, files can go back but none
 * changed, or no files can go back.
 */
function WhatGoes({ preview: { turns, files, repos, exact } }: { preview: RewindPreview }) {
  // Without kept files the repositories are left out altogether. An added “src/a.ts” in a
  // repository named “app” reads “New  app/src/a.ts”; an empty name adds no slash.
  const lines = (files ? repos : []).flatMap(({ name, files: changed }) =>
    changed.map(({ status, path }) => `${fileStatus(status)}  ${name && `${name}/`}${path}`),
  );
  // Of 8 lines the first 6 are drawn, followed by “and 2 more”. Each line serves as its own key.
  return (
    <Surface kind="flat" style={styles.block}>
      <Caps>What goes</Caps>
      <Txt variant="small">{lostTurns(turns)}</Txt>
      {lines.slice(0, FILES_LISTED).map((line) => (
        <Txt key={line} variant="monoSmall" numberOfLines={1}>
          {line}
        </Txt>
      ))}
      {lines.length > FILES_LISTED && <Caption>{`and ${lines.length - FILES_LISTED} more`}</Caption>}
      <Detail>{lines.length > 0 ? REWIND.commits : files ? REWIND.noChanges : REWIND.noPoint}</Detail>
      <Detail>{exact ? REWIND.exact : REWIND.summary}</Detail>
    </Surface>
  );
}

const styles = StyleSheet.create({
  block: { gap: 6, padding: SPACE.md },
});
