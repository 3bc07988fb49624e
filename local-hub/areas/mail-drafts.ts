/*
 * Keeps each writer's mail drafts and takes them through sending. A draft starts as "draft" and
 * becomes "sending" while a timer runs; then it either turns into a mail in the sent folder and
 * disappears, or stays as "failed". The map of timers doubles as a lock: a draft in it can't be
 * edited, deleted or sent again until it is taken back or the timer fires. Answers and forwards
 * are filled in from the mail they refer to.
 */
import type { DraftText, MailAddress, MailDraft, NewDraft } from '@/data/mail/records';

import type { MemberCalls, MemberVisit } from '../calls';
import { byId, find, HubError, requireTexts } from '../hub-error';
import type { HubDraft } from '../sample/mail';
import { quoted, snippetOf } from '../sample/mail';
import { folderWith, openMailbox, openMailThread, tellMail } from './mail';

/** Sent mails that wait out their delay. */
const waiting = new WeakMap<HubDraft, ReturnType<typeof setTimeout>>();

/**
 * A draft belongs to its writer. To anybody else it counts as not found, even if they read the
 * same mailbox.
 */
const openDraft = ({ company, userId }: MemberVisit, id: string) =>
  find(company.drafts, (draft) => draft.id === id && draft.writer === userId, 'draft');

/** The draft, unless its mail waits to leave: that has to be taken back first. */
function editableDraft(visit: MemberVisit, id: string): HubDraft {
  const draft = openDraft(visit, id);
  if (waiting.has(draft)) throw new HubError(409, 'sending', 'This mail is being sent.');
  return draft;
}

/**
 * The writer and the thread stay on the stored draft, where deliver needs the thread, but are left
 * out of answers.
 */
const shownDraft = ({ writer: _, thread_id: __, ...draft }: HubDraft): MailDraft => draft;

/**
 * Builds the starting text for a new mail, an answer or a forward. The caller adds the id, the
 * writer and the time.
 */
function newDraft(visit: MemberVisit, body: NewDraft): Omit<HubDraft, 'id' | 'writer' | 'updated_at'> {
  const { kind, mailbox_id } = body;
  const draft = { kind, mailbox_id, to: [], cc: [], bcc: [], subject: '', body: '', state: 'draft', attachments: [] };
  if (body.kind === 'new') return draft;
  const { company } = visit;
  const mail = byId(company.mails, body.message_id, 'mail');
  const { thread, box } = openMailThread(visit, mail.thread_id);
  const answer = { ...draft, thread_id: thread.id, body: `\n\n${quoted(mail)}` };
  // One leading prefix is taken off in any case, so answering "RE: Plan" gives "Re: Plan" and not
  // "Re: RE: Plan".
  const subject = thread.subject.replace(/^(re|fwd): /i, '');
  if (body.kind === 'forward') {
    return {
      ...answer,
      subject: `Fwd: ${subject}`,
      attachments: mail.attachments.map(({ inline: _, ...file }) => file),
    };
  }
  const others = (people: MailAddress[]) => people.filter(({ address }) => address !== box.address);
  // Answering a mail that this mailbox sent itself goes on to its recipients, not back to the
  // mailbox.
  const to = mail.from.address === box.address ? mail.to : [mail.from];
  // If the mailbox wrote to A with B in copy, to is A, and the others are A and B. Taking out
  // those already in to leaves B as cc.
  const cc = body.kind === 'reply_all' ? others([...mail.to, ...mail.cc]).filter((one) => !to.includes(one)) : [];
  return { ...answer, subject: `Re: ${subject}`, to, cc };
}

/**
 * Runs when the delay is over, after the send call has been answered. What goes wrong here
 * therefore shows on the draft and not in that answer.
 */
function deliver(visit: MemberVisit, draft: HubDraft) {
  const { company, hub, userId } = visit;
  const box = openMailbox(visit, draft.mailbox_id);
  // One such address fails the whole mail: no mail is stored for the other recipients either, and
  // the draft stays with the error. The first one found in to, cc and bcc is named.
  const lost = [...draft.to, ...draft.cc, ...draft.bcc].find(({ address }) => address.endsWith('.invalid'));
  if (lost) Object.assign(draft, { state: 'failed', error: `Nobody takes mail for ${lost.address}.` });
  else {
    const { to, cc, subject, body, attachments } = draft;
    // An answer joins its conversation. A new mail has no thread_id, and a conversation may have
    // been deleted during the delay; both cases start a new one with the draft's subject.
    const thread = company.mailThreads.find(({ id }) => id === draft.thread_id);
    const thread_id = thread?.id ?? crypto.randomUUID();
    if (!thread) company.mailThreads.push({ id: thread_id, mailbox_id: box.id, subject });
    company.mails.push({
      id: crypto.randomUUID(),
      thread_id,
      from: { name: company.members.find(({ id }) => id === userId)?.name, address: box.address },
      to,
      cc,
      date: hub.now().toISOString(),
      snippet: snippetOf(body),
      text: body,
      unread: false,
      starred: false,
      remote_images: false,
      attachments: attachments.map((file) => ({ ...file, inline: false })),
      folder_id: folderWith(box, 'sent'),
    });
    company.drafts = company.drafts.filter((one) => one !== draft);
  }
  tellMail(visit, box);
}

export const mailDraftCalls: MemberCalls = {
  'GET /mail/drafts': ({ company, userId }) => ({
    drafts: company.drafts.filter(({ writer }) => writer === userId).map(shownDraft),
  }),

  'POST /mail/drafts': (visit) => {
    const { body, company, userId, hub } = visit;
    requireTexts(body, 'kind', 'mailbox_id');
    openMailbox(visit, body.mailbox_id);
    const draft: HubDraft = {
      ...newDraft(visit, body),
      id: crypto.randomUUID(),
      writer: userId,
      updated_at: hub.now().toISOString(),
    };
    company.drafts.unshift(draft);
    return shownDraft(draft);
  },

  'GET /mail/drafts/{id}': (visit) => shownDraft(openDraft(visit, visit.path.id)),

  'PATCH /mail/drafts/{id}': (visit) => {
    const draft = editableDraft(visit, visit.path.id);
    const { mailbox_id, to, cc, bcc, subject, body }: DraftText = visit.body;
    const updated_at = visit.hub.now().toISOString();
    // The fields are named one by one, so the body can't change the id, the writer or the kind.
    // Undefined is copied as well, so the body has to carry the full text. Saving also turns a
    // failed draft back into a normal one.
    Object.assign(draft, { mailbox_id, to, cc, bcc, subject, body, updated_at, state: 'draft', error: undefined });
    return shownDraft(draft);
  },

  'DELETE /mail/drafts/{id}': (visit) => {
    const draft = editableDraft(visit, visit.path.id);
    visit.company.drafts = visit.company.drafts.filter((one) => one !== draft);
  },

  'POST /mail/drafts/{id}/send': (visit) => {
    const draft = editableDraft(visit, visit.path.id);
    if (draft.to.length + draft.cc.length + draft.bcc.length === 0) {
      throw new HubError(422, 'no_recipient', 'Say who the mail is for.');
    }
    // openMailbox lets any reader through. The value stored for the reader tells whether that
    // person may also send.
    if (!openMailbox(visit, draft.mailbox_id).readers[visit.userId]) {
      throw new HubError(403, 'not_allowed', 'You can only read this mailbox.');
    }
    draft.state = 'sending';
    const send = () => {
      // The entry goes before the delivery, so a draft that fails can be edited and sent again,
      // and an undo from here on is refused.
      waiting.delete(draft);
      deliver(visit, draft);
    };
    // A delay of 5 seconds gives 5000 ms. Even with 0 the mail leaves after this handler has
    // returned.
    waiting.set(draft, setTimeout(send, visit.body.delay_seconds * 1000));
  },

  'POST /mail/drafts/{id}/undo': (visit) => {
    const draft = visit.company.drafts.find(({ id }) => id === visit.path.id);
    // A delivered draft is gone from the list and a failed one has no timer. Both get the same
    // refusal.
    if (!draft || !waiting.has(draft)) throw new HubError(409, 'sent', 'The mail has already left.');
    clearTimeout(waiting.get(draft));
    // Clearing the timer is not enough: while the entry exists, editableDraft refuses the draft.
    waiting.delete(draft);
    draft.state = 'draft';
  },
};
