// A draft as its form holds it, and as the hub takes it.
import type { DraftText, MailKind } from '@/data/mail/records';
import { splitQuoted } from '@/data/mail/split-quoted';
import { formatAddresses, parseAddresses } from '@/mail/words/addresses';

/** All are texts: the mailbox's id, and the lines as they are typed. */
export type DraftFields = Record<'mailbox' | 'to' | 'cc' | 'bcc' | 'subject' | 'body', string>;

export const fieldsOf = ({ mailbox_id, to, cc, bcc, subject, body }: DraftText): DraftFields => ({
  mailbox: mailbox_id,
  to: formatAddresses(to),
  cc: formatAddresses(cc),
  bcc: formatAddresses(bcc),
  subject,
  body,
});

/** `body` holds the addresses that could be read, and `problem` names the others. */
export function changeOf({ mailbox, subject, body, ...lines }: DraftFields): { body: DraftText; problem?: string } {
  const to = parseAddresses(lines.to);
  const cc = parseAddresses(lines.cc);
  const bcc = parseAddresses(lines.bcc);
  const invalid = [...to.invalid, ...cc.invalid, ...bcc.invalid];
  return {
    body: { mailbox_id: mailbox, to: to.addresses, cc: cc.addresses, bcc: bcc.addresses, subject, body },
    problem: invalid.length > 0 ? `Not an address: ${invalid.join(', ')}` : undefined,
  };
}

/** Many people answer between the lines of the quote, or below it. */
const AFTER_QUOTE = /^>.*$\s*(?!>)\S/m;

/** Whether somebody has written in it. An answer comes with its subject and a quote. */
export const hasOwnWords = ({ subject, body }: DraftFields, kind: MailKind) =>
  splitQuoted(body).fresh.trim() !== '' || AFTER_QUOTE.test(body) || (kind === 'new' && subject.trim() !== '');

/** The end of the line with the last own words of an answer: its start, while there are none. */
export function endOfWords(body: string): number {
  const { fresh, below } = splitQuoted(body);
  const end = body.indexOf('\n', below ? body.trimEnd().length : fresh.length);
  return end < 0 ? body.length : end;
}

export function canSendDraft(fields: DraftFields, mailboxCanSend: boolean): boolean {
  const { body, problem } = changeOf(fields);
  return mailboxCanSend && !problem && body.to.length + body.cc.length + body.bcc.length > 0;
}
