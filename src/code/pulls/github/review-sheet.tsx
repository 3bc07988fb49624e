/*
 * Lets a person choose a verdict, write to it and send both as a review. ReviewSheet stays around
 * the form, and Opening puts the form itself on show. What is chosen and written lives in the kept
 * form, under a name made from the pull request's id. Sending goes through onSend to the opener,
 * which also says through `sending` when the key is busy.
 */
import { useState } from 'react';

import { useEndOfChoices, useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { useActOnPull } from '@/data/pulls/github/changes';
import type { ReviewEvent } from '@/data/pulls/github/records';
import { REVIEW_EVENT_HINTS, REVIEW_EVENT_LABELS, reviewEvents, reviewNeedsBody } from '@/data/pulls/github/reviews';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { TextBox } from '@/ui/components/fields/text-box';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import type { Opened } from '@/ui/components/sheets/opened-anew';
import { openedAnew } from '@/ui/components/sheets/opened-anew';
import { WritingSheet } from '@/ui/components/sheets/sheet';

import type { PullSheetProps } from './sheet-props';

/**
 * Each event that can be offered needs an icon here, as the rows look it up without a fallback.
 */
const ICONS = { comment: 'chat', approve: 'checkCircle', request_changes: 'edit' } as const;

/**
 * Both ReviewSheet and Form build the name here. If they differed, the end of the choices would be
 * watched for a form that nobody fills in.
 */
const formName = (id: string) => `review:${id}`;

/** The verdict stays as long as the pull request is open, also without words. */
export function ReviewSheet(props: PullSheetProps) {
  // Called outside Opening, so it does not depend on the form being mounted.
  useEndOfChoices(formName(props.item.pull_request.id));
  return <Opening {...props} />;
}

/**
 * Form holds the commit from its first render, so it must be mounted anew at each opening.
 * Otherwise a second review would name the commit of the first.
 */
const Opening = openedAnew(Form);

function Form({ item, abilities, sending, onSend, ...sheet }: Opened<PullSheetProps>) {
  const { id, number, title } = item.pull_request;
  // The hub gets the commit that stood when the sheet opened, and refuses when somebody has pushed since.
  const [sha] = useState(item.head_sha);
  const events = reviewEvents(abilities);
  // Approving is the first choice where it is offered; with 'comment' and 'request_changes' alone
  // the form starts on 'comment'.
  const first: { event: ReviewEvent; text: string } = {
    event: events.includes('approve') ? 'approve' : 'comment',
    text: '',
  };
  const kept = useKeptForm(formName(id), first, { words: ['text'], choicesStay: true });
  const { event, text } = kept.form;
  const { mutateAsync, error } = useActOnPull(id);

  // Spaces and line breaks alone count as no words: the body is then left out, and a verdict that
  // needs one keeps the key disabled. Other text is sent as typed, without trimming.
  const blank = text.trim() === '';
  const send = () =>
    kept.send(
      () => mutateAsync({ action: 'review', event, body: blank ? undefined : text, sha: sha || undefined }),
      (_done, isOpen) => {
        // The sheet may have been closed while the review was on its way, so it is closed here
        // just when it is still open. The toast comes in both cases.
        if (isOpen) sheet.onClose();
        showToast('Review sent', 'success');
      },
    );

  return (
    <WritingSheet {...sheet} testID="review-sheet" title="Review" subtitle={`#${number} ${title}`}>
      <KeptNote kept={kept} />
      <RowCard kind="flat">
        {events.map((one) => (
          <ListRow
            key={one}
            testID={`review-${one}`}
            icon={ICONS[one]}
            title={REVIEW_EVENT_LABELS[one]}
            subtitle={REVIEW_EVENT_HINTS[one]}
            selected={one === event}
            onPress={() => kept.change({ event: one })}
          />
        ))}
      </RowCard>
      <TextBox
        testID="review-text"
        label={reviewNeedsBody(event) ? 'What to say' : 'What to say (optional)'}
        placeholder="Markdown works."
        multiline
        {...kept.box('text')}
      />
      <ErrorNotice error={error} />
      <Key
        testID="review-send"
        label={`Send: ${REVIEW_EVENT_LABELS[event]}`}
        kind="primary"
        wide
        busy={sending}
        disabled={reviewNeedsBody(event) && blank}
        onPress={() => onSend(send)}
      />
    </WritingSheet>
  );
}
